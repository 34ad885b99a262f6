import { beforeEach, expect, it, vi } from 'vitest'
import type { ClipboardResult } from '@/common/clipboard/clipboardCheck'
import { isPopupActiveNow } from '@/common/popups'
import { closePurchase, purchase } from '@/common/purchase/current'
import { setStandIns, standIns } from '@/platform/standIns'
import { nav, setForeground } from '@/router'
import { usePopupStore } from '@/store/modules/popup'
import { oddGoods, searchGoods } from '../../../gateway/data/goods'
import { sample } from '../../../gateway/state'
import { openPage, signIn } from '../../../test/openPage'
import { waitForText } from '../../../test/waitForText'
import { watchRequest } from '../../../test/watchRequest'

const beneath = 'pages/platform/cjbt-rule'
const overlay = 'pages/full-screen/goods'
const [first, second] = searchGoods({ platform: 'PDD' })
const one = { link: '口令', goodsList: [first!] }
const several = { link: '口令', goodsList: [first!, second!] }
const noCommission = { link: 'x', status: 'commissionfail', productId: oddGoods.notPromoted.originGoodsId }
const unknown = { link: '今天天气不错', status: 'fail' }

const pages = () => nav.pages().map(({ route }) => route)
const waitForPages = (...open: string[]) => vi.waitFor(() => expect(pages()).toEqual(open))

beforeEach(() => {
  setForeground(true)
  setStandIns({ clipboard: '口令' })
})

async function open(result: ClipboardResult | undefined, shows: string) {
  const screen = await openPage(`/${beneath}`)
  await nav.push(`/${overlay}`, { data: result && JSON.stringify(result) })
  await waitForText(screen, shows)
  const button = (text: string) =>
    screen.findAll('button').find((found) => found.text().startsWith(text) || found.attributes('aria-label') === text)!
  return { text: () => screen.text(), tap: (text: string) => button(text).trigger('click') }
}

it.each<[string, ClipboardResult, string]>([
  ['one item', one, `返${first!.cashbackAmount}元`],
  ['several items', several, '猜你想买'],
  ['goods that earn nothing', noCommission, '查看更多同款推荐'],
  ['a text that was not recognised', unknown, '搜索平台'],
  ['a response without goods', { link: '今天天气不错', goodsList: [] }, '搜索平台'],
])('shows a popup for %s, and empties the clipboard when it closes', async (_name, result, shows) => {
  const screen = await open(result, shows)
  expect(isPopupActiveNow()).toBe(true)
  await screen.tap('关闭')
  await waitForPages(beneath)
  expect(isPopupActiveNow()).toBe(false)
  await vi.waitFor(() => expect(standIns.clipboard).toBe(''))
})

it('closes at once without a result', async () => {
  await open(undefined, '')
  await waitForPages(beneath)
})

it.each<[string, ClipboardResult, shows: string, tap: string, route: string, query: object]>([
  [
    'sharing',
    one,
    '分享赚',
    '分享赚',
    'pages/goods/share',
    { id: first!.originGoodsId, platform: 'PDD', coverImage: first!.image },
  ],
  ['converting', one, '分享赚', '保留原文案转链', 'pages/convert-link/index', { link: '口令' }],
  ['converting all', several, '分享赚', '去转链', 'pages/convert-link/index', { link: '口令' }],
  ['searching', unknown, '搜索平台', '京东', 'pages/home/search', { keyword: unknown.link, key: 'jd' }],
  [
    'similar goods',
    noCommission,
    '同款',
    '查看更多',
    'pages/platform/dy-recommend',
    { productId: noCommission.productId },
  ],
])('replaces the popup with the page for %s', async (_name, result, shows, tap, route, query) => {
  signIn()
  await (await open(result, shows)).tap(tap)
  await waitForPages(beneath, route)
  expect(nav.pages()[1]!.query).toEqual(query)
})

it('opens the goods page, or the login above a recommendation, when the user is not signed in', async () => {
  await (await open(one, '自购省')).tap('自购省')
  await waitForPages(beneath, 'pages/goods/detail')
  await (await open(noCommission, '同款')).tap('查看更多')
  await waitForPages(beneath, overlay, 'pages/login/index')
})

it('asks for a missing authorisation first, and records no footprint', async () => {
  sample.set({ refusedPlatforms: ['PDD'] })
  signIn()
  const screen = await open(one, '分享赚')
  const footprints = watchRequest('/api/userGoodsFootprint/add')
  await screen.tap('分享赚')
  await waitForPages(beneath, 'pages/full-screen/auth')
  expect(footprints()).toEqual([])
})

it('hides the popup while the jump screen shows, and closes the page together with the jump screen', async () => {
  signIn()
  const screen = await open(one, '自购省')
  await screen.tap('自购省')
  await vi.waitFor(() => expect(screen.text()).not.toContain('自购省'))
  expect([purchase.stage, purchase.goods?.originGoodsId, ...pages()]).toEqual([
    'jumping',
    first!.originGoodsId,
    beneath,
    overlay,
  ])
  closePurchase()
  await waitForPages(beneath)
})

it('closes itself, and not the page above it, when another page opens', async () => {
  await open(one, '自购省')
  await nav.push('/pages/html/about/user-notice')
  await waitForPages(beneath, 'pages/html/about/user-notice')
})

it('closes when the app goes to the background, and then leaves a buy text on the clipboard once', async () => {
  for (const [isBuyText, left] of [
    [true, '口令'],
    [false, ''],
  ] as const) {
    setForeground(true)
    await open(one, '自购省')
    usePopupStore().setIsNotClearClipboard(isBuyText)
    setForeground(false)
    await waitForPages(beneath)
    await vi.dynamicImportSettled()
    expect([standIns.clipboard, usePopupStore().isNotClearClipboard]).toEqual([left, false])
  }
})
