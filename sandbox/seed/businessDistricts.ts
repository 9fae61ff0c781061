import { records } from '../store.ts'

/** The quarters of a county that people name when they look for a house. */
interface BusinessDistrict {
  id: number
  /** Of the county. */
  area_code: string
  name: string
}

const byCounty = {
  '610102': ['解放路', '胡家庙', '韩森寨', '幸福路'],
  '610103': ['钟楼', '南门', '东关', '太乙路', '文艺路'],
  '610104': ['西关', '大兴新区', '土门', '桃园路'],
  '610111': ['浐灞', '纺织城', '十里铺'],
  '610112': ['凤城五路', '市图书馆', '大明宫', '北客站', '文景路'],
  '610113': ['小寨', '高新路', '曲江池', '电子城', '大雁塔', '明德门', '吉祥村'],
  '610116': ['韦曲', '郭杜', '航天城', '常宁新区'],
}

export const businessDistricts = records<BusinessDistrict>(() =>
  Object.entries(byCounty)
    .flatMap(([area_code, names]) => names.map((name) => ({ area_code, name })))
    .map((district, index) => ({ id: index + 1, ...district })),
)
