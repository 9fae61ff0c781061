import { platform } from './device'
import type { Point } from './location'
import { browse } from './phoneBrowser'

/** Shows a place in the phone's map app, which leads there; where there is none, in the browser. */
export async function openInMapApp({ lng, lat }: Point, name: string, address: string) {
  const query = { position: `${lng},${lat}`, name, address, coordinate: 'gaode', callnative: '1' }
  const link = `https://uri.amap.com/marker?${new URLSearchParams(query)}`
  if (platform !== 'web') return browse(link)
  // Browsers keep new windows back when the tap is long ago.
  if (!window.open(link)) location.assign(link)
}
