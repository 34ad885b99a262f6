import { afterEach, expect, it, vi } from 'vitest'
import { nav } from '@/router'
import { toastState } from '@/router/toast'
import { sample } from '../../../../../gateway/state'
import { openPage } from '../../../../../test/openPage'
import { tapButton } from '../../../../../test/tapButton'
import { waitForText } from '../../../../../test/waitForText'
import { watchRequest } from '../../../../../test/watchRequest'
import * as packages from '../purchase/devicePackages'

afterEach(() => vi.restoreAllMocks())

const usualPrice = { parameters: {} }
const higherPrice = { parameters: { 'sample.package.rise': 10 } }

it.each([
  ['1个月套餐', usualPrice, higherPrice, '￥68.00', 'pages/webview/alipay'],
  ['3天体验', higherPrice, usualPrice, '￥0.00', '开通成功'],
])(
  'shows the new price when an order is refused because of it, and accepts the next one: %s',
  async (name, before, after, price, end) => {
    sample.set(before)
    const screen = await openPage('/pages/my/cloud-billing/component/device-buy', {}, { signedIn: true })
    const card = () => screen.findAll('.packages button').find((each) => each.text().includes(name))!
    const openSheet = () => screen.findAll('.pay-sheet').find((each) => each.isVisible())
    /** Taps the button of the payment sheet if it is open, otherwise the one of the page. */
    const confirm = () => tapButton(screen, openSheet() ? '确定' : '确认并开通特权')
    await vi.waitFor(() => card().trigger('click'))
    sample.set(after)
    await confirm()
    if (after === higherPrice) {
      await vi.waitFor(() => openSheet()!.get('.van-checkbox').trigger('click'))
      await confirm()
    }
    await vi.waitFor(() => expect([card().text().includes(price), openSheet()]).toEqual([true, undefined]))
    expect(toastState.text).toBe('套餐价格有变化，请重新确认')

    await vi.waitFor(async () => {
      if (toastState.text !== end) await confirm()
      expect([nav.topRoute(), toastState.text]).toContain(end)
    })
  },
)

it('keeps the package selected after a refused order, even if another one now comes first', async () => {
  sample.set(usualPrice)
  const load = vi.spyOn(packages, 'getPackageList')
  const screen = await openPage('/pages/my/cloud-billing/component/device-buy', {}, { signedIn: true })
  const chosen = () => screen.get('[aria-checked=true]').text()
  await vi.waitFor(() => expect(chosen()).toContain('3天体验'))
  load.mockResolvedValueOnce([
    { id: 9, packageName: '新春特惠', actualPrice: 66 },
    ...(await load.mock.results[0]!.value),
  ])
  sample.set({ failures: { '/api/lzv/vov/order/createDeviceOrder': { code: 1007 } } })
  await tapButton(screen, '确认并开通特权')
  await waitForText(screen, '新春特惠')
  expect(chosen()).toContain('3天体验')
})

it('renews the device from the query, but orders nothing while the price is unknown', async () => {
  const ordered = watchRequest('/api/lzv/vov/order/createDeviceOrder')
  const screen = await openPage(
    '/pages/my/cloud-billing/component/device-buy',
    { payType: 'xf', deviceId: 7 },
    { signedIn: true },
  )
  vi.spyOn(packages, 'queryOrderPrice').mockResolvedValueOnce(undefined)
  await tapButton(screen, '确认续费')
  await vi.waitFor(() => expect(toastState.text).toBe('获取订单价格失败'))
  expect(ordered()).toEqual([])
  // The button ignores a second tap within a second.
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 1000)
  await tapButton(screen, '确认续费')
  await vi.waitFor(() => expect(ordered()).toMatchObject([{ orderType: 1, deviceId: '7' }]))
})

it.each(['createDeviceOrder', 'queryOrderPrice'])(
  'selects no other package if %s reports that the selected one is gone',
  async (path) => {
    sample.set(usualPrice)
    const load = vi.spyOn(packages, 'getPackageList')
    const screen = await openPage('/pages/my/cloud-billing/component/device-buy', {}, { signedIn: true })
    await waitForText(screen, '3天体验')
    load.mockResolvedValueOnce((await load.mock.results[0]!.value).slice(1))
    sample.set({ failures: { [`/api/lzv/vov/order/${path}`]: { code: 1004, msg: '套餐已下架' } } })
    await tapButton(screen, '确认并开通特权')
    await vi.waitFor(() => expect(screen.text()).not.toContain('3天体验'))
    expect(screen.find('.packages [aria-checked=true]').exists()).toBe(false)
    await vi.waitFor(async () => {
      await tapButton(screen, '确认并开通特权')
      expect(toastState.text).toBe('请选择套餐')
    })
  },
)
