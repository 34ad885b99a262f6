import { expect, it } from 'vitest'
import { distanceText, isSamePlace } from './lifeDeals'
import { barOpacity, meituanCategories, meituanQuery, placeText } from './lifeTabs'

it.each([
  ['外卖到家', 0, [1, null, 2]],
  ['外卖到家', 1, [1, null, 3]],
  ['到店美食', 1, [2, 1, 5]],
  ['到店美食', 2, [2, 1, 3]],
  ['酒店民宿', 1, [2, 3, 3]],
  ['美团买药', 0, [1, 5, 3]],
])('requests %s in goods tab %i with platform, business line and list %o', (name, tab, expected) => {
  const { platform, bizLine, listTopiId, longitude } = meituanQuery(meituanCategories.find((each) => each.name === name)!, tab, null)
  expect([platform, bizLine, listTopiId, longitude]).toEqual([...expected, undefined])
})

it.each([
  [999, '999m'],
  [1000, '1000m'],
  ['1001', '1.0km'],
  [1250, '1.3km'],
  [15360, '15.4km'],
  [null, '0m'],
])('formats %s metres as "%s"', (metres, text) => {
  expect(distanceText(metres)).toBe(text)
})

it.each([
  [0, 0],
  [-40, 0],
  [75, 0.5],
  [400, 1],
])('after scrolling by %i px, the bar over a banner has the opacity %d', (top, opacity) => {
  expect(barOpacity(top, 240, 90)).toBe(opacity)
})
it('the bar is opaque if there is no banner', () => expect(barOpacity(0, 0, 90)).toBe(1))

it('shows the most precise name that is known for a place', () => {
  const place = { longitude: '', latitude: '', poiName: '', address: '', city: '杭州市' }
  expect([placeText(null), placeText(place), placeText({ ...place, poiName: '西湖' })]).toEqual(['手动选择', '杭州市', '西湖'])
})

it.each([
  ['120.150300', '30.290000', true],
  ['120.170000', '30.290000', false],
  ['', '', false],
])('compares 120.15, 30.29 with %s, %s. Same place: %s', (longitude, latitude, expected) => {
  expect(isSamePlace({ longitude: '120.150000', latitude: '30.290000' }, { longitude, latitude })).toBe(expected)
})
