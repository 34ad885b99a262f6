import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import {
  type CampaignForm,
  campaignRequest,
  emptyCampaign,
  type GiftMoneyTab,
  giftMoneyTabs,
  validateGiftMoneyForm,
  visibleTabs,
} from './campaignForm'
import type { CampaignTimes } from './campaignTimes'
import type { GiftMoneyProduct } from './product'

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2027-01-10 12:30:00') })
})
afterEach(() => {
  vi.useRealTimers()
})

const [taobao, jd, vipshop] = giftMoneyTabs as [GiftMoneyTab, GiftMoneyTab, GiftMoneyTab]
const time = (text: string): number => new Date(`2027-${text}`).getTime()
const times: CampaignTimes = {
  issueStart: time('01-11 10:00'),
  issueEnd: time('01-12 15:00'),
  usageStart: time('01-11 10:00'),
  usageEnd: time('01-12 15:00'),
}
const form: CampaignForm = {
  ...emptyCampaign(),
  couponTitle: ' 栗子礼金 ',
  amount: '2.5',
  totalQty: '4',
  userLimit: '1',
}
const product: GiftMoneyProduct = {
  originGoodsId: '88',
  title: '板栗',
  image: '/p.png',
  goodsUrl: ' https://shop.example/88 ',
  currentPrice: '12.50',
  originalPrice: '20',
  salesText: '已售5',
  commission: '1.2',
  commissionRate: 10,
  allianceType: '',
}

type Changes = {
  form?: Partial<CampaignForm>
  times?: Partial<CampaignTimes>
  product?: Partial<GiftMoneyProduct> | null
}
it.each<[string | undefined, Changes, GiftMoneyTab?]>([
  [undefined, {}],
  ['请输入礼金名称', { form: { couponTitle: ' ' } }],
  ['礼金名称最多10个字符', { form: { couponTitle: '一二三四五六七八九十一' } }],
  [undefined, { form: { couponTitle: '一二三四五六七八九十一' } }, vipshop],
  ['请完善发放时间', { times: { issueEnd: null } }],
  ['发放结束时间不能早于开始时间', { times: { issueEnd: time('01-11 09:59') } }],
  ['发放结束时间不能小于当前时间', { times: { issueStart: time('01-10 00:00'), issueEnd: time('01-10 12:29') } }],
  ['发放时间跨度不能超过7天', { times: { issueEnd: time('01-18 10:01') } }],
  ['使用时间跨度不能超过7天', { times: { usageEnd: time('01-18 10:01') } }],
  ['发放结束时间不能超过当前日期后8天', { times: { issueStart: time('01-15 10:00'), issueEnd: time('01-19 00:00') } }],
  [
    undefined,
    {
      times: {
        issueStart: time('01-15 10:00'),
        issueEnd: time('01-19 00:00'),
        usageStart: time('01-15 10:00'),
        usageEnd: time('01-19 00:00'),
      },
    },
    vipshop,
  ],
  ['使用结束时间要大于等于发放结束时间', { times: { usageEnd: time('01-12 14:59') } }],
  ['领取后天数需在 1～7 天', { form: { usageMode: 'afterDays', usageAfterDays: '8' } }],
  [undefined, { form: { usageMode: 'afterDays' }, times: { usageStart: null, usageEnd: null } }],
  ['礼金金额最低1元', { form: { amount: '0.99' } }],
  ['请设置礼金数量', { form: { totalQty: '0' } }],
  ['请设置单用户领取上限，至少为1', { form: { userLimit: '' } }],
  [undefined, { form: { userLimit: '' } }, jd],
  ['使用门槛需大于等于礼金面额', { form: { threshold: '0' } }],
  ['请先选商品', { product: null }],
  ['商品链接缺失，请重新选品', { product: { goodsUrl: ' ' } }],
  ['商品价格数据异常，请重新选品', { product: { originalPrice: '--' } }],
  [undefined, { form: { amount: '12.5' } }],
  ['礼金金额不能超过商品金额', { form: { amount: '12.51' } }],
  ['京东平台礼金总金额（金额×数量）需不小于10元', { form: { amount: '3', totalQty: '3' } }, jd],
  [undefined, {}, jd],
])('validates a campaign with the result "%s"', (problem, changes, tab = taobao) => {
  const picked = changes.product === null ? undefined : { ...product, ...changes.product }
  expect(validateGiftMoneyForm({ ...form, ...changes.form }, { ...times, ...changes.times }, tab, picked)).toBe(problem)
})

it('creates a request with the fields that each platform needs', () => {
  expect(campaignRequest({ ...form, threshold: '30' }, times, taobao, product)).toEqual({
    couponTitle: '栗子礼金',
    goodsId: '88',
    goodsName: '板栗',
    goodsImg: '/p.png',
    goodsUrl: 'https://shop.example/88',
    originalPrice: 20,
    couponPrice: 12.5,
    sendStartTime: '2027-01-11 10:00:00',
    sendEndTime: '2027-01-12 15:00:00',
    useTimeKind: 2,
    useStartTime: '2027-01-11 10:00:00',
    useEndTime: '2027-01-12 15:00:00',
    perAmount: 2.5,
    totalCount: 4,
    commission: '1.2',
    commissionRate: 10,
    allianceType: 'TAOBAO',
    receivePerLimit: 1,
    useThreshold: 30,
  })
  const later = campaignRequest({ ...form, usageMode: 'afterDays' }, times, jd, product)
  expect(later).toMatchObject({
    sendEndTime: '2027-01-12 15:59:59',
    useTimeKind: 1,
    useValidDays: 7,
    receivePerLimit: -1,
  })
  expect(later).not.toHaveProperty('useStartTime')
})

it('shows the platforms that are offered, or all of them if none is', () => {
  expect(visibleTabs({ JD: { show: '1' }, VIP: { show: 0 } }).map(({ name }) => name)).toEqual(['京东礼金'])
  expect([visibleTabs(), visibleTabs({ JD: { show: 0 } })]).toEqual([giftMoneyTabs, giftMoneyTabs])
})
