import { platform } from '@/platform/device'
import { map } from '@/platform/map'
import { openInMapApp } from '@/platform/mapApp'
import { inBackground } from '@/service/inBackground'
import { notice, toast } from '@/shell/dialogs'
import { oneAtATime } from '@/shell/oneAtATime'
import { topPage } from '@/shell/openPages'

export interface HousePlace {
  lng: number | string
  lat: number | string
  name: string
  address: string
}

export const pointOf = ({ lng, lat }: Pick<HousePlace, 'lng' | 'lat'>) => ({
  lng: Number(lng),
  lat: Number(lat),
})

const open = oneAtATime(async (place: HousePlace) => {
  const page = topPage()
  const { currentPosition } = await import('@/platform/location')
  await map.describe(await currentPosition())
  // A phone may take long to find itself; whoever has gone on meanwhile isn't taken away.
  if (topPage() === page) await openInMapApp(pointOf(place), place.name, place.address)
})

/** Leads to a house with the map app. It needs to know where the phone is: without that nothing opens. */
export function leadTo(place: HousePlace) {
  if (platform === 'android') notice('位置权限使用说明', '用于在地图中为您指引到房源的路线', () => {})
  else toast('正在打开地图')
  inBackground(open(place))
}
