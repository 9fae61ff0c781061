/*
 * Lists the sites and finds one by operator and store. The two numbers form the key together: an
 * empty one is a value of its own, not a wildcard.
 */
import type { Site } from '../records.ts'
import { records } from '../store.ts'

const banners = (kind: string) => [1, 2, 3].map((n) => `/static/banner/${kind}${n}.svg`)

const support = {
  cs_tel: '400-820-6060',
  cs_qrcode: '/static/site/service-code.svg',
  cover: '/static/site/logo.svg',
}

export const sites = records<Site>(() => [
  { ffp_no: '', store_no: '', name: 'Halvora', temp_no: 0, banner: banners(''), ...support },
  { ffp_no: 'F1', store_no: '', name: 'Halvora 西安运营中心', temp_no: 0, banner: banners(''), ...support },
  { ffp_no: 'F1', store_no: 'S1', name: 'Halvora 高新路店', temp_no: 0, banner: banners(''), ...support },
  { ffp_no: '', store_no: 'S9', name: 'Halvora 曲江独立店', temp_no: 1, banner: banners('wide'), ...support },
])

/**
 * Exact on both numbers, with no step up to the operator: S9 is found with an empty ffp_no, not
 * with F1.
 */
export const siteOf = (ffp_no: string, store_no: string) =>
  sites.find((site) => site.ffp_no === ffp_no && site.store_no === store_no)
