import { expect, it } from 'vitest'
import { isSamePlace, placeText } from './userPlace'

it('shows the most precise name that is known for a place', () => {
  const place = { longitude: '', latitude: '', poiName: '', address: '', city: '杭州市' }
  expect([placeText(null), placeText(place), placeText({ ...place, poiName: '西湖' })]).toEqual([
    '手动选择',
    '杭州市',
    '西湖',
  ])
})

it.each([
  ['120.150300', '30.290000', true],
  ['120.170000', '30.290000', false],
  ['', '', false],
])('compares 120.15, 30.29 with %s, %s. Same place: %s', (longitude, latitude, expected) => {
  expect(isSamePlace({ longitude: '120.150000', latitude: '30.290000' }, { longitude, latitude })).toBe(expected)
})
