import type { InjectionKey } from 'vue'

/** A panel's place in its bar. */
export interface BarEntry {
  name: string | number
  type: string | number
  /** Text of the cell, for kinds without a fixed one. */
  title: string
  /** Something that was chosen in the panel is in force. */
  filtered?: boolean
  /** The panel is on screen. */
  showWrap: boolean
  /** Its shade is drawn and its content has slid in. */
  mask: boolean
}

interface FilterBarContext {
  /** Lower edge of the bar in the window, in px. */
  readonly top: number
  readonly zIndex: number | string | undefined
  /** A second panel of the same name gets no cell. */
  register(entry: BarEntry): void
  remove(entry: BarEntry): void
  close(entry: BarEntry): void
}

export const filterBarKey: InjectionKey<FilterBarContext> = Symbol('filter bar')
