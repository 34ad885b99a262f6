import { expect, it, vi } from 'vitest'
import { useLifeStore } from '@/store/modules/life'
import { openPage } from '../../../test/openPage'
import { waitForText } from '../../../test/waitForText'
import { watchRequest } from '../../../test/watchRequest'

const stored = () => useLifeStore().locationInfo

async function open(path: '/pages/life/select-address' | '/pages/life/select-city') {
  const screen = await openPage(path)
  const button = (text: string) => screen.findAll('button').find((found) => found.text().startsWith(text))
  const tap = async (text: string) => {
    await vi.waitFor(() => expect(button(text)).toBeDefined())
    await button(text)!.trigger('click')
  }
  return { screen, tap }
}

it('finds a place in the chosen city, and searches only when the user pauses typing', async () => {
  const searched = watchRequest('/api/lzv/common/region/search')
  const { screen, tap } = await open('/pages/life/select-address')
  const keyword = screen.get('input[placeholder="搜索小区、大厦、街道名称"]')
  await keyword.setValue('栗树路')
  await tap('搜索')
  await waitForText(screen, '请先选择城市')
  await tap('苏州')
  await waitForText(screen, '公交站')
  await keyword.setValue('栗树路大')
  await keyword.setValue('栗树路大厦')
  await vi.waitFor(() => expect(screen.text()).not.toContain('公交站'))
  await tap('栗树路大厦')
  expect(searched().map(({ keyword, city }: Record<string, unknown>) => `${city} ${keyword}`)).toEqual([
    '苏州 栗树路',
    '苏州 栗树路大厦',
  ])
  expect(stored()).toMatchObject({ city: '苏州市', poiName: '栗树路大厦', administrativeCode: '320500', manual: true })
})

it('clears all details of the old place when a city is chosen', async () => {
  useLifeStore().setLocation({
    latitude: 30,
    longitude: 120,
    city: '杭州市',
    district: '西湖区',
    poiName: '栗树湾广场',
    address: '栗树路8号',
  })
  const { tap } = await open('/pages/life/select-city')
  await tap('重庆')
  const place = {
    city: '重庆',
    latitude: '29.560000',
    district: '',
    poiName: '',
    address: '',
    administrativeCode: '500000',
    manual: true,
  }
  expect(stored()).toMatchObject(place)
})
