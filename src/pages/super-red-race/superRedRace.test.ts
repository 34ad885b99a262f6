import { expect, it } from 'vitest'
import type { SuperRedRaceDetail } from '@/common/service/campaigns'
import { fadeOf, progressOf, rateText } from './superRedRace'

it.each<[Partial<SuperRedRaceDetail>, string]>([
  [{ rankStatus: 1, displayRank: 7, gapToPrevRank: 3 }, '您当前排名第7名，已发放120个红包（距离上一名差3个红包）'],
  [{ rankStatus: 2, gapToPrevRank: '8' }, '尚未达到上榜门槛，距离入榜还差8个红包'],
  [{ rankStatus: 3, gapToPrevRank: 0 }, ''],
  [{ rankStatus: 1, rankNo: 7, status: 4 }, ''],
])('describes the progress of a user with %o', (fields, text) =>
  expect(progressOf({ id: 1, status: 1, giveNum: 120, ...fields }, 'during')).toBe(text),
)

it.each([
  [0.1234, '12.34%'],
  [0, '0.00%'],
  [null, '-'],
])('formats the rate %s as %s', (rate, text) => expect(rateText(rate)).toBe(text))

it.each([
  ['#fff', 'rgba(255,255,255,0), #fff'],
  ['f0353f', 'rgba(240,53,63,0), f0353f'],
  ['red', 'rgba(222,36,40,0), red'],
  [undefined, 'rgba(222,36,40,0), #de2428'],
])('fades the picture into the colour %s', (themeColor, ends) =>
  expect(fadeOf({ id: 1, themeColor })).toBe(`linear-gradient(${ends})`),
)
