import { beforeEach, expect, it, vi } from 'vitest'
import { nav } from '@/router'
import { questions } from '@/router/dialog'
import { toastState } from '@/router/toast'
import { bookRecharge, giftMoneyBalance, giftMoneyCampaigns } from '../../../gateway/data/giftMoney'
import { type SampleState, sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { tapButton } from '../../../test/tapButton'
import { waitForText } from '../../../test/waitForText'
import * as campaigns from './giftMoney/campaigns'
import { pickedProduct } from './giftMoney/product'

beforeEach(() => {
  vi.restoreAllMocks()
  questions.splice(0)
  toastState.text = ''
})

const product = {
  originGoodsId: '88',
  title: '糖炒板栗',
  image: '/p.png',
  goodsUrl: 'https://shop.example/88',
  currentPrice: '400',
  originalPrice: '500',
  salesText: '',
  commission: '1.2',
  commissionRate: 10,
  allianceType: 'TAOBAO',
}

async function open(state: Partial<SampleState> = {}) {
  sample.set(state)
  const screen = await openPage('/pages/platform/lj', {}, { signedIn: true })
  /** Fills in a valid campaign with this amount of gift money. */
  const fill = async (amount: string) => {
    await nav.push('/pages/platform/lj-tutorial')
    pickedProduct.set(product)
    await nav.back()
    await waitForText(screen, '糖炒板栗')
    await screen.get('[name=couponTitle]').setValue('栗子礼金')
    await screen.get('[name=amount]').setValue(amount)
    await screen.get('[name=totalQty]').setValue('2')
    await screen.get('[name=userLimit]').setValue('1')
    await screen.findAll('.van-radio')[1]!.trigger('click')
    for (const index of [0, 1]) {
      vi.spyOn(Date, 'now').mockReturnValue(Date.now() + index * 3_600_000)
      await screen.findAll('.lj-datetime')[index]!.trigger('click')
      await tapButton(screen, '确认')
      vi.restoreAllMocks()
    }
  }
  return { screen, fill }
}

it('creates one campaign for two taps and pays for it from the balance', async () => {
  const { screen, fill } = await open()
  const { credit } = giftMoneyBalance()
  const before = giftMoneyCampaigns().length
  await fill('10.5')
  void tapButton(screen, '生成')
  await tapButton(screen, '生成')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/goods/detail-lj'))
  expect(giftMoneyCampaigns()).toHaveLength(before + 1)
  expect(giftMoneyCampaigns()[0]).toMatchObject({ perAmount: 10.5, totalCount: 2, useValidDays: 7 })
  await nav.back()
  await waitForText(screen, (credit - 21).toFixed(2))
})

it('offers a recharge if the balance is too low, but not if it is unknown', async () => {
  const path = '/api/ljConf/balance'
  const { screen, fill } = await open({ failures: { [path]: 500 } })
  await waitForText(screen, '--')
  await fill('399')
  toastState.text = ''
  await tapButton(screen, '生成')
  await vi.waitFor(() => expect(toastState.text).toContain('示例失败'))
  expect(questions).toEqual([])

  sample.set({ failures: {} })
  await tapButton(screen, '生成')
  await vi.waitFor(() => expect(questions[0]?.title).toBe('余额不足'))
  questions[0]!.answer(true)
  await waitForText(screen, '支付宝充值将扣除充值金额的0.6%手续费')
  expect((screen.get('[name=amount]').element as HTMLInputElement).value).toBe('399')
})

it('offers no recharge if one was credited after the page had loaded the balance', async () => {
  const { screen, fill } = await open()
  await fill('399')
  bookRecharge(1000, 'alipay')
  await tapButton(screen, '生成')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/goods/detail-lj'))
  expect(questions).toEqual([])
})

it('clears the form and opens the list of campaigns when the response to a new campaign is lost', async () => {
  const { screen, fill } = await open({ lostAnswers: ['/api/ljConf/create'] })
  await fill('10')
  await tapButton(screen, '生成')
  await vi.waitFor(() => expect(questions[0]?.title).toBe('创建结果待确认'))
  expect(nav.topRoute()).toBe('pages/platform/lj-record')
  expect((screen.get('[name=couponTitle]').element as HTMLInputElement).value).toBe('')
})

it('keeps the chosen platform when others are no longer offered, and clears the form when the user switches platforms', async () => {
  const offered = vi.spyOn(campaigns, 'platformShowConfig').mockRejectedValueOnce({ code: 500 })
  const { screen } = await open()
  offered.mockResolvedValue({ data: { VIP: { show: 1 }, JD: { show: 1 } } })
  await tapButton(screen, '唯礼金')
  await screen.get('[name=couponTitle]').setValue('唯品会的')
  await nav.push('/pages/platform/lj-tutorial')
  await nav.back()
  await vi.waitFor(() => expect(screen.findAll('[role=tab]')).toHaveLength(2))
  const title = () => (screen.get('[name=couponTitle]').element as HTMLInputElement).value
  expect(title()).toBe('唯品会的')

  await tapButton(screen, '京东礼金')
  expect(title()).toBe('')
})
