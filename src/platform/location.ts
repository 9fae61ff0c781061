import { Geolocation } from '@capacitor/geolocation'
import gcoord from 'gcoord'

/** Longitude and latitude in GCJ-02, as all maps and listings here have them. */
export interface Point {
  lng: number
  lat: number
}

/** Where the phone is. Rejects when the user doesn't want to tell, or the phone doesn't know. */
export async function currentPosition(): Promise<Point> {
  const { coords } = await Geolocation.getCurrentPosition({ enableHighAccuracy: true, timeout: 10_000 })
  const [lng, lat] = gcoord.transform([coords.longitude, coords.latitude], gcoord.WGS84, gcoord.GCJ02)
  return { lng, lat }
}
