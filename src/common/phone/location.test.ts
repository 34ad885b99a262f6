import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { setStandIns } from '@/platform/standIns'
import { questions } from '@/router/dialog'
import { toastState } from '@/router/toast'
import { sample } from '../../../gateway/state'
import { getCurrentLocation } from './location'

const refuseWith = (message: string) =>
  vi.stubGlobal('navigator', {
    onLine: true,
    geolocation: { getCurrentPosition: (_: unknown, fail: (error: object) => void) => fail({ message }) },
  })

beforeEach(() => {
  toastState.text = ''
  questions.length = 0
})
afterEach(() => vi.unstubAllGlobals())

it('tells the place, by the connection where the phone does not know it', async () => {
  setStandIns({ position: { latitude: 30.5, longitude: 120.5 } })
  expect(await getCurrentLocation()).toMatchObject({ latitude: 30.5, longitude: 120.5, address: { latitude: '30.5', city: '杭州市' } })
  refuseWith('User denied Geolocation')
  setStandIns({ position: null })
  expect(await getCurrentLocation()).toMatchObject({ latitude: '', longitude: '', address: { city: '杭州市' } })
})

it.each([
  ['User denied Geolocation', ['获取位置信息需要定位权限，请在设置中开启']],
  ['Timeout expired', []],
])('tells of a failure after "%s"', async (message, asked) => {
  refuseWith(message)
  sample.set({ failures: { '/api/lzv/common/region/info': { msg: '' } } })
  await expect(getCurrentLocation()).rejects.toEqual({ code: -1, message: '定位失败' })
  expect(questions.map(({ content }) => content)).toEqual(asked)
  expect(toastState.text).toBe(asked.length ? '' : '定位失败')
})
