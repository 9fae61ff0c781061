import type { SharedAddress } from '@/shell/routes'

/** What a customer can be led to by a poster. The first one asks for an account. */
export const posters: readonly {
  name: string
  title: string
  target: SharedAddress
  colours: [string, string]
}[] = [
  {
    name: 'AI智能匹配',
    title: 'AI智能匹配',
    target: '/pages/match/index',
    colours: ['#4d8bfa', '#1b55cc'],
  },
  {
    name: '税票匹配（免登录）',
    title: '税票匹配',
    target: '/pages/match/tax?type=2',
    colours: ['#2aa58a', '#0d6f5c'],
  },
  {
    name: '个人匹配（免登录）',
    title: '个人匹配',
    target: '/pages/match/personal/index',
    colours: ['#f0975a', '#c8562a'],
  },
  {
    name: '工商匹配（免登录）',
    title: '工商匹配',
    target: '/pages/match/industry',
    colours: ['#6d7fe8', '#3b46b0'],
  },
  {
    name: '税务检测（免登录）',
    title: '税务检测',
    target: '/pages/match/tax?type=3',
    colours: ['#3a9ccf', '#17628f'],
  },
]
