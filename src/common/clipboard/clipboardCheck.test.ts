import { beforeEach, expect, it, vi } from 'vitest'
import { bus } from '@/base/bus'
import { apiClient } from '@/common/service/client'
import { type StandIns, setStandIns } from '@/platform/standIns'
import { storage } from '@/platform/storage'
import { hideToast, nav, type PagePath } from '@/router'
import { toastState } from '@/router/toast'
import { useAppStore } from '@/store/modules/app'
import { usePopupStore } from '@/store/modules/popup'
import { searchGoods } from '../../../gateway/data/goods'
import { sample } from '../../../gateway/state'
import { handleClipboard } from './clipboardCheck'
import { getClipboardExcludePages } from './clipboardExclude'
import { copyText } from './copyText'

const item = searchGoods({ platform: 'JD' })[0]!
const text = `https://shop.example${item.goodsUrl}`
const overlay = 'pages/full-screen/goods'
const rules = '/api/homePage/getShearPlateConfig'
const recognition = '/api/convertLink/getGoodsDetail'
const excludeKey = 'app.global.clipboard.excludePages'

const recommend = vi.fn()
bus.on('clipboard-recommend:try-show', recommend)

/** Runs a check and returns what the user sees after it. */
async function check({
  standIns = {},
  page = '/pages/home/index',
}: {
  standIns?: Partial<StandIns>
  page?: PagePath
} = {}) {
  setStandIns({ clipboard: text, ...standIns })
  await nav.relaunch(page)
  await handleClipboard()
  if (nav.topRoute() === overlay) return 'result'
  return recommend.mock.calls.length ? 'recommendation' : 'nothing'
}

beforeEach(async () => {
  recommend.mockClear()
  localStorage.clear()
  vi.spyOn(console, 'debug').mockReturnValue()
  vi.spyOn(console, 'warn').mockReturnValue()
  await getClipboardExcludePages({ force: true })
})

it.each<[string, Parameters<typeof check>[0], string]>([
  ['shows the result for a goods link', {}, 'result'],
  ['shows nothing for a link on the login page', { page: '/pages/login/index' }, 'nothing'],
  [
    'shows nothing for a link on a page where codes or passwords are entered',
    { page: '/pages/login/acc-psd' },
    'nothing',
  ],
  ['shows the result for a text of the minimum length', { standIns: { clipboard: 'abcde ' } }, 'result'],
  ['shows nothing for a shorter text', { standIns: { clipboard: 'abcde' } }, 'nothing'],
  ['shows nothing for an SMS code', { standIns: { clipboard: '482 913\n' } }, 'nothing'],
  ['shows nothing for a mobile number', { standIns: { clipboard: '+86 139-1111-2222' } }, 'nothing'],
  ['shows nothing for an ID number', { standIns: { clipboard: '11010519491231002x' } }, 'nothing'],
  ['shows nothing for a bank card number', { standIns: { clipboard: '6222 0212 3456 7894' } }, 'nothing'],
  [
    'shows the result for a goods id that is as long as a bank card number',
    { standIns: { clipboard: '6222021234567890' } },
    'result',
  ],
  ['shows the result for a text of the maximum length', { standIns: { clipboard: 'x'.repeat(2000) } }, 'result'],
  ['shows nothing for a longer text', { standIns: { clipboard: 'x'.repeat(2001) } }, 'nothing'],
  ['shows nothing for a text with an excluded keyword', { standIns: { clipboard: '您的验证码是 123456' } }, 'nothing'],
  [
    'shows a recommendation on the home page when the clipboard is blank',
    { standIns: { clipboard: ' \n' } },
    'recommendation',
  ],
  [
    'shows nothing on other pages when the clipboard is blank',
    { standIns: { clipboard: ' \n' }, page: '/pages/my/index' },
    'nothing',
  ],
  ["shows a recommendation when the clipboard can't be read", { standIns: { clipboardFails: true } }, 'recommendation'],
])('%s', async (_name, situation, seen) => {
  expect(await check(situation)).toBe(seen)
})

it('skips the text that the app itself copied last', async () => {
  await copyText(text)
  expect(await check()).toBe('nothing')
  await copyText('买它')
  expect(await check()).toBe('result')
})

it('passes the text and the recognised goods to the result page', async () => {
  await check()
  expect(JSON.parse(nav.pages().at(-1)!.query.data!)).toMatchObject({
    link: text,
    goodsList: [{ originGoodsId: item.originGoodsId }],
  })
})

it.each<[string, () => unknown]>([
  ['an app update is pending', () => useAppStore().setIsNeedUpdate(true)],
  ['a popup is open', () => usePopupStore().setPopupValue(1)],
])('does not read the clipboard while %s', async (_name, prepare) => {
  prepare()
  expect(await check({ standIns: { clipboard: '' } })).toBe('nothing')
})

it('waits until an operators’ popup that is already open is closed', async () => {
  setStandIns({ clipboard: text })
  await nav.relaunch('/pages/home/index')
  await nav.push('/pages/full-screen/popup')
  const checked = handleClipboard()
  await new Promise((done) => setTimeout(done, 50))
  expect(nav.topRoute()).toBe('pages/full-screen/popup')
  await nav.back()
  await checked
  expect(nav.topRoute()).toBe(overlay)
})

it('does not open over a page for codes that the user opened during the request, and reads the text again later', async () => {
  const request = apiClient.request
  const spy = vi.spyOn(apiClient, 'request').mockImplementation(async (options) => {
    const reply = await request(options)
    if (options.url === recognition) {
      // The operators' popups wait during the request.
      expect(usePopupStore().isPopupActive()).toBe(true)
      await nav.push('/pages/my/set/edit-mobile')
    }
    return reply
  })
  await check({ standIns: { system: 'ios' } })
  expect(spy).toHaveBeenCalledWith(expect.objectContaining({ url: recognition }))
  expect(nav.pages().map(({ route }) => route)).not.toContain(overlay)
  spy.mockRestore()
  expect(await check({ standIns: { system: 'ios' } })).toBe('result')
})

it('shows the text even when the gateway fails, and opens only one page for two simultaneous checks', async () => {
  sample.set({ failures: { [recognition]: 500, [rules]: 500 } })
  setStandIns({ clipboard: 'abc' })
  hideToast()
  await nav.relaunch('/pages/home/index')
  await Promise.all([handleClipboard(), handleClipboard()])
  expect(nav.pages().map(({ route }) => route)).toEqual(['pages/home/index', overlay])
  expect(JSON.parse(nav.pages().at(-1)!.query.data!)).toEqual({ link: 'abc', status: 'fail', goodsList: [] })
  expect(toastState.show).toBe(false)
})

it('reads an unchanged iOS pasteboard only once, unless it was empty', async () => {
  const ios = { system: 'ios', pasteboardCount: 7 } as const
  expect(await check({ standIns: { ...ios, clipboard: '' } })).toBe('recommendation')
  expect(await check({ standIns: ios })).toBe('result')
  recommend.mockClear()
  expect(await check({ standIns: { ...ios, clipboard: '' } })).toBe('nothing')
  expect(storage.get('__ios_pasteboard_change_count__')).toEqual({ count: 7, nonEmpty: true })
  expect(await check({ standIns: { ...ios, pasteboardCount: 8 } })).toBe('result')
})

it('does not ask again for the same text after an iOS user has refused the paste', async () => {
  const ios = { system: 'ios', pasteboardCount: 7 } as const
  expect(await check({ standIns: { ...ios, clipboardFails: true } })).toBe('recommendation')
  recommend.mockClear()
  expect(await check({ standIns: { ...ios, clipboardFails: false } })).toBe('nothing')
})

it.each([
  [['/pages/my/index', ' ', 3], true],
  [{ excludePages: ['pages/my/index'] }, true],
  [' ["pages/my/index"] ', true],
  ['[pages/my/index', false],
  [5, false],
])('excludes pages/my/index with the setting %j: %s', async (value, isExcluded) => {
  sample.set({ parameters: { [excludeKey]: value } })
  const excluded = await getClipboardExcludePages({ force: true })
  expect([excluded.has('pages/my/index'), excluded.has('pages/login/index')]).toEqual([isExcluded, true])
})

it('reloads the excluded pages in the background after five minutes, or 30 seconds after a failure', async () => {
  const path = '/api/lzv/common/lzParam/getByKey'
  vi.useFakeTimers({ toFake: ['Date'] })
  try {
    sample.set({ failures: { [path]: 500 } })
    await getClipboardExcludePages({ force: true })
    sample.set({ failures: {}, parameters: { [excludeKey]: ['pages/my/index'] } })
    const isExcluded = async () => (await getClipboardExcludePages()).has('pages/my/index')
    const renewed = async (after: number, answer: boolean) => {
      vi.setSystemTime(Date.now() + after)
      expect(await isExcluded()).toBe(!answer)
      await vi.waitFor(async () => expect(await isExcluded()).toBe(answer))
    }
    await renewed(30_000, true)
    sample.set({ parameters: { [excludeKey]: [] } })
    vi.setSystemTime(Date.now() + 299_000)
    await isExcluded()
    await new Promise((done) => setTimeout(done, 20))
    expect(await isExcluded()).toBe(true)
    await renewed(1000, false)
  } finally {
    vi.useRealTimers()
  }
})
