import { beforeEach, expect, it } from 'vitest'
import { setStandIns } from '@/platform/standIns'
import { toastState } from '@/router/toast'
import { useLifeStore } from '@/store/modules/life'
import { sample } from '../../../gateway/state'
import { getCurrentLocation, locateAgain, locateAndStore } from './location'

beforeEach(() => {
  toastState.text = ''
})

const guess = { latitude: '30.274085', longitude: '120.155070' }

it.each([
  [
    'the phone',
    { latitude: 23.1, longitude: 113.3 },
    { latitude: 23.1, longitude: 113.3, address: { city: '广州市' } },
  ],
  ['the gateway when the phone provides none', 'fails' as const, { ...guess, address: { city: '杭州市' } }],
])('returns the location from %s', async (_, position, found) => {
  setStandIns({ position })
  expect(await getCurrentLocation()).toMatchObject(found)
})

it('shows a toast when locating fails, and keeps the saved location', async () => {
  setStandIns({ position: 'fails' })
  useLifeStore().setLocation({ latitude: 30, longitude: 120, city: '杭州' })
  sample.set({ failures: { '/api/lzv/common/region/info': { msg: '' } } })
  await expect(locateAndStore()).rejects.toMatchObject({ code: -1, message: '定位失败' })
  expect(toastState.text).toBe('定位失败')
  expect(useLifeStore().locationInfo).toMatchObject({ latitude: '30.000000', city: '杭州' })
})

it('saves the location for the life pages, unless the user chooses one during the request', async () => {
  const life = useLifeStore()
  setStandIns({ position: { latitude: 31.23, longitude: 121.47 } })
  life.setLocation({ latitude: 30, longitude: 120, city: '杭州', manual: true })
  await locateAndStore()
  expect(life.locationInfo).toMatchObject({ latitude: '31.230000', city: '上海市', manual: false })

  setStandIns({ position: 'fails' })
  await locateAndStore()
  expect(life.locationInfo).toMatchObject({ city: '杭州市' })
  setStandIns({ position: { latitude: 31.23, longitude: 121.47 } })

  const locating = locateAndStore()
  const chosen = { latitude: '30.660000', city: '成都' }
  life.setLocation({ ...chosen, longitude: 104.07, manual: true })
  await locating
  expect([life.locationInfo, toastState.text]).toEqual([expect.objectContaining(chosen), ''])

  // A guess never replaces the location that the user has chosen.
  setStandIns({ position: 'fails' })
  await locateAgain()
  expect([life.locationInfo, toastState.text]).toEqual([
    expect.objectContaining(chosen),
    expect.stringContaining('已保留'),
  ])
})
