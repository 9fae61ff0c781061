/** What rows of the API tables are made of. Loads nothing else: the first request of a start reads a table, too. */
export interface Holds<Data, Ext> {
  data: Data
  ext: Ext
}
/** Types alone: at run time the row just has one more word. */
export const reply = <Data = unknown, Ext = unknown>() => 'reply' as 'reply' & Holds<Data, Ext>

export type Methods = Record<string, readonly [operation: string, path: string, ...args: string[]]>
