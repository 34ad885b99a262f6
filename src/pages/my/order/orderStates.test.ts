import { expect, test } from 'vitest'
import { hasGoodsPage, orderFacts, orderFrom } from './orderDetail'
import type { OrderInfo } from './orderRequests'
import { hasCommissionBoost, orderCardStatus, orderStatusCard, orderSubsidyStatus } from './orderStates'

test.each<[OrderInfo, string, string]>([
  [{ status: 0, commissionStatus: 1 }, '已结算 #FD9425', '补贴成功 #FD424A'],
  [{ status: 0, commissionStatus: 0 }, '已收货 #3876F7', '待补贴 #FF8400'],
  [{ status: 1, commissionStatus: 1 }, '已付款 #FD424A', '待补贴 #FF8400'],
  [{ status: 2, commissionStatus: 1 }, '已失效 #888', '补贴失败 #555'],
  [{ commissionStatus: 2 }, ' #888', '补贴失败 #555'],
  [{ status: 7, commissionStatus: 1 }, ' #FD9425', '补贴成功 #FD424A'],
  [{}, ' #888', '待补贴 #555'],
  [{ allianceTypeCode: 20, bwcState: 50, status: 1, commissionStatus: 1 }, '已结算 #FD9425', '待补贴 #FF8400'],
  [{ allianceTypeCode: 20, bwcState: 50, status: 1, commissionStatus: 0 }, '已收货 #3876F7', '待补贴 #FF8400'],
  [{ allianceTypeCode: 20, bwcState: 40, status: 0, commissionStatus: 1 }, '已收货 #3876F7', '补贴成功 #FD424A'],
  [{ allianceTypeCode: 20, bwcState: 1, status: 1 }, '已付款 #FD424A', '待补贴 #FF8400'],
  [{ allianceTypeCode: 0, bwcState: 50, status: 1 }, '已付款 #FD424A', '待补贴 #FF8400'],
])('shows %o with the status "%s" and the subsidy status "%s"', (order, status, subsidy) => {
  const texts = [orderCardStatus(order), orderSubsidyStatus(order)].map(({ label, color }) => `${label} ${color}`)
  expect(texts).toEqual([status, subsidy])
})

test('recognises a boosted commission by its tag and an amount above 0', () => {
  const tagInfoList = [{ tagName: '比价单' }, { tagName: '超U佣金膨胀' }]
  const orders: OrderInfo[] = [
    { tagInfoList, estimatedMoney: '3.5' },
    { tagInfoList, estimatedMoney: 0 },
    { estimatedMoney: 3 },
  ]
  expect(orders.map(hasCommissionBoost)).toEqual([true, false, false])
})

test.each<[OrderInfo, string | undefined, string?]>([
  [{ status: 0, commissionStatus: 1, estimatedMoney: 9.9 }, '已结算', '您的收益已成功结算到账户余额，随时可以提现'],
  [{ status: 2 }, '已失效', '原因：满<100>元'],
  [{ status: 2, rightsProtectionDetail: [] }, '已失效', '原因：满<100>元'],
  [
    { status: 2, rightsProtectionDetail: [{ status: 0 }, { status: 1 }] },
    '已维权-部分维权',
    '收益金额已按实际成交重新计算',
  ],
  [{ status: 2, rightsProtectionDetail: [{ status: 1 }] }, '已维权', ''],
  [{ status: 2, rightsProtectionDetail: [{ status: 5 }] }, undefined],
  [{ status: 3 }, undefined],
])('the label of the status card for %o is %s', (order, label, description) => {
  const card = orderStatusCard(order, '满<100>元')
  expect([card?.label, card?.description]).toEqual([label, description])
})

test('leaves out missing facts, and the settlement time until the commission is paid out', () => {
  const order: OrderInfo = {
    orderNo: '1',
    status: 0,
    commissionStatus: 0,
    paymentTime: '2027-01-02 08:05:09',
    settlementTime: 1,
    rightsProtectionDetail: null,
  }
  const titles = (changes: OrderInfo) =>
    orderFacts({ ...order, ...changes }, undefined).map(({ title, value }) => `${title} ${value}`)
  expect(titles({})).toEqual(['平台订单号 1', '支付时间 2027/01/02 08:05'])
  expect(titles({ commissionStatus: 1, settlementTime: '2027-02-22 00:00:00' })).toContain('结算时间 2027/02/22 00:00')
})

test.each<[boolean, OrderInfo]>([
  [true, { alliancePlatform: 'TAOBAO', originGoodsId: '7' }],
  [true, { alliancePlatform: 'TAOBAO', originGoodsId: '7', type: 2 }],
  [false, { alliancePlatform: 'TAOBAO', type: 1 }],
  [false, { alliancePlatform: 'TAOBAO', originGoodsId: '7', orderPrivacy: 1 }],
  [false, { alliancePlatform: 'MEITUAN', originGoodsId: '7' }],
])('hasGoodsPage returns %s for %o', (leads, order) => {
  expect(hasGoodsPage(order)).toBe(leads)
})

test('returns undefined for a missing or invalid order', () => {
  expect([undefined, '', '{"orderNo":', 'null', '5'].map(orderFrom)).toEqual(Array(5).fill(undefined))
})
