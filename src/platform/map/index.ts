/** The map: places, and pictures of the land around them. With a key it is the map service's. */
import { settings } from '@/app/settings'
import type { Point } from '../location'
import { fixedPlaces } from './fixedPlaces'
import { mapService } from './mapService'

export interface Place {
  id: string
  name: string
  /** Province, city and county. */
  district: string
  /** Street and number. */
  address: string
  /** A word that names no place has none. */
  point?: Point
}

export interface MapSource {
  /** Places near a point, the nearest first; `kind` is the map service's number for what they are. */
  around(near: Point | undefined, wanted?: { word?: string; kind?: string }): Promise<Place[]>
  /** What somebody who types these words may mean. */
  suggest(words: string, near?: Point): Promise<Place[]>
  /** What lies at a point: its address, and the place that people would name. */
  describe(point: Point): Promise<{ city: string; address: string; near: string }>
  /** A picture of the land, this many pixels large. Without one the map is drawn from the places alone. */
  picture?(centre: Point, zoom: number, width: number, height: number): string
}

export const map: MapSource = settings.mapKey ? mapService(settings.mapKey) : fixedPlaces
