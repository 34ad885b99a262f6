import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { bus } from '@/base/bus'
import { launchArguments } from '@/platform/lifecycle'
import { resetStandIns, setStandIns } from '@/platform/standIns'
import { storage } from '@/platform/storage'
import { nav, type PagePath } from '@/router'
import { useUserStore } from '@/store/modules/user'
import { newToken } from '../../gateway/data/users'
import { sample } from '../../gateway/state'
import { processSchemeArguments } from './schemeArguments'
import { connectSession } from './session'

vi.mock('@/router/pageFiles', () => ({ loadPage: async () => () => null, reloadWhenOutdated: () => {} }))

const open = async (url: string) => {
  setStandIns({ launchArguments: url })
  await processSchemeArguments()
  expect(launchArguments.read()).toBe('')
}

beforeEach(async () => {
  connectSession()
  vi.spyOn(console, 'debug').mockReturnValue()
  await nav.relaunch('/pages/home/index')
})
afterEach(() => {
  resetStandIns()
  sample.reset()
  localStorage.clear()
  vi.restoreAllMocks()
})

const lj = 'pages/platform/lj'
const bill = 'pages/platform/lj-bill'
const billing = 'pages/my/cloud-billing/index'
const alipay = 'pages/webview/alipay'
const detail = 'pages/goods/detail'

it.each<{ target: string; open: string[]; after: string[]; kept?: object }>([
  {
    target: 'gift-home&orderNo=9',
    open: [lj, detail, alipay],
    after: [lj],
    kept: { target: 'gift-home', orderNo: '9' },
  },
  { target: 'gift-record', open: [lj, bill], after: [lj, bill], kept: { target: 'gift-record', orderNo: '' } },
  { target: 'gift-record', open: [lj, alipay], after: [lj, bill], kept: { target: 'gift-record', orderNo: '' } },
  { target: 'cloud-billing', open: [detail], after: [detail, billing] },
  { target: 'constructor', open: [detail, alipay], after: [detail, alipay] },
])('returns from Alipay to $target when the open pages are $open', async ({ target, open: before, after, kept }) => {
  for (const route of before) await nav.push(`/${route}` as PagePath)
  await open(`rozederuv://alipay-return?target=${target}`)
  expect(nav.pages().map(({ route }) => route)).toEqual(['pages/home/index', ...after])
  expect(storage.get('LJ_ALIPAY_RETURN_TARGET')).toEqual(kept)
})

it.each([
  ['rozederuv://jdAuth?state=a&code=b', {}, ['JD']],
  ['raveravevirav://jdAuth?state=a&code=b', {}, ['JD']],
  ['rozederuv://jdAuth?state=a', {}, []],
  ['rozederuv://other?state=a&code=b', {}, []],
  ['rozederuv://jdAuth?state=a&code=b', { failures: { '/api/app/jdAuthCallBackApp': 500 } }, []],
])('for the link %s and the gateway state %o, authorises %o', async (url, state, authorised) => {
  sample.set({ refusedPlatforms: ['JD'], ...state })
  const user = useUserStore()
  user.accessToken = newToken()
  const heard: unknown[] = []
  const stop = bus.on('platformAuthSuccess', (platform) => heard.push(platform))
  await open(url)
  stop()
  expect(heard).toEqual(authorised)
  expect(user.hasAuthorised('JD')).toBe(authorised.length > 0)
})
