/**
 * Which modules share a file. Each further file costs a page a round trip on a slow network, so a page needs
 * few: its area's and the controls of all areas. What every start needs is the ground.
 */
interface Graph {
  getModuleInfo(id: string): { importedIds: readonly string[] } | null
}

/** Every other package is loaded by the pages that use it, in a file of its own. */
const everydayPackage =
  /[\\/]node_modules[\\/](vue|@vue|vant|@vant[\\/](use|popperjs)|@vueuse|virtua|dayjs|js-base64|js-md5|@capacitor(-community)?)[\\/]/

function staysLight(id: string, graph: Graph, seen = new Set<string>()): boolean {
  if (seen.has(id)) return true
  seen.add(id)
  if (/[\\/]node_modules[\\/]/.test(id)) return everydayPackage.test(id)
  return (graph.getModuleInfo(id)?.importedIds ?? []).every((one) => staysLight(one, graph, seen))
}

const named = (nameOf: (id: string) => string | undefined) => (id: string, graph: Graph) =>
  (staysLight(id, graph) && nameOf(id)) || null

export const chunkGroups = [
  // Small, so that it arrives before the ground, which needs it as well.
  { name: 'askAhead', test: /[\\/]app[\\/]askAhead\.ts/, priority: 3 },
  { name: 'ground', tags: ['$initial' as const], priority: 2 },
  // Strangers open these from a broker's link, on whatever network they are.
  {
    name: 'visitors',
    test: /[\\/]publicListings[\\/]pages[\\/](ListingDetail|Project)Page\.vue/,
    priority: 2,
  },
  {
    debugName: 'controls',
    name: named(() => 'controls'),
    test: /[\\/]src[\\/](ui|session|service|shell|platform|text|art)[\\/]|[\\/]node_modules[\\/]/,
    minShareCount: 2,
    priority: 1,
  },
  // The same of articles, which need the controls.
  { name: 'articles', test: /[\\/](SharedCardPage|marketing[\\/]pages[\\/]ArticlePage)\.vue/ },
  {
    debugName: 'areas',
    name: named((id) => /[\\/]src[\\/]areas[\\/](\w+)[\\/]/.exec(id)?.[1]),
  },
]
