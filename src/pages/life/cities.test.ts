import { expect, it } from 'vitest'
import { cities as sampleCities } from '../../../gateway/data/cities'
import { filterCities, findCity, groupCitiesByInitial } from './cities'
import { placeToStore } from './places'

const named = (...names: string[]) => names.map((name) => ({ name, administrativeCode: `code of ${name}` }))
const shown = (groups: Awaited<ReturnType<typeof groupCitiesByInitial>>) =>
  groups.map(({ letter, cities }) => `${letter} ${cities.map(({ name }) => name).join(' ')}`)

it('groups cities by initial, even if their first character is pronounced differently in other words', async () => {
  const groups = await groupCitiesByInitial(named('重庆', '厦门', '北京', '保定', '嵊泗', '白山', '常州'))
  expect(shown(groups)).toEqual(['B 白山 保定 北京', 'C 常州 重庆', 'S 嵊泗', 'X 厦门'])
  expect(shown(filterCities(groups, ' 州 '))).toEqual(['C 常州'])
  expect(filterCities(groups, ' ')).toEqual(groups)
})

it.each([
  ['海南藏族自治州', '海南'],
  ['吉林', '吉林'],
  ['杭州市', '杭州'],
  ['栗树湾', undefined],
  ['', undefined],
])('finds for the name "%s" the city %s', (name, city) => {
  expect(findCity([...named('新吉林'), ...sampleCities], name)?.name).toBe(city)
})

it('stores the administrative code of a place’s city, or an empty one if the city is unknown', () => {
  const place = { name: '栗树路大厦', longitude: 120, latitude: 30 }
  const chosen = { city: '杭州', province: '浙江省', administrativeCode: '330100' }
  const codeOf = (city?: string) => placeToStore({ ...place, city }, chosen, sampleCities).administrativeCode
  expect([codeOf(), codeOf('湖州市'), codeOf('栗树湾')]).toEqual(['330100', '330500', ''])
})
