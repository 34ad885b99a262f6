import {
  alipayFeeRate,
  bookRecharge,
  findCampaign,
  findWithdrawal,
  giftMoneyBalance,
  giftMoneyBills,
  giftMoneyCampaigns,
  type SampleCampaign,
  startCampaign,
  stopCampaign,
  withdrawGiftMoney,
} from '../data/giftMoney'
import { searchGoods } from '../data/goods'
import { identityProof } from '../data/identity'
import { promote } from '../data/links'
import { openPayOrder, payOrder } from '../data/payOrders'
import { fail, family, forUser, paged } from '../family'

const shown = ({ paidFrom: _, ...campaign }: SampleCampaign) => campaign

/** The types of bills on each tab: all, recharges, withdrawals. */
const billTypes = [undefined, [1, 5], [2, 8]]

/** How the tabs of each platform sort their goods, by `type`. */
const goodsOrders = {
  TAOBAO: ['price', 'sales-down', 'earnings'],
  JD: ['sales-down', 'sales-down', 'earnings', 'rate'],
  VIP: ['sales-down', 'earnings'],
} as const

export default family({
  'GET /api/ljConf/platformShowConfig': () => ({
    TAOBAO: { show: 1 },
    JD: { show: 1 },
    VIP: { show: 1 },
    PDD: { show: 0 },
  }),
  'GET /api/ljConf/balance': forUser(giftMoneyBalance),
  'POST /api/ljConf/withdrawRecord/page': forUser(({ body }) => {
    const types = billTypes[Number(body.queryParams?.type ?? 0)]
    const bills = giftMoneyBills().filter(({ bizType }) => !types || types.includes(Number(bizType)))
    return paged(
      bills.map(({ moved: _, refunds: __, failReason: ___, ...bill }) => bill),
      body,
    )
  }),

  'POST /api/ljConf/queryGoodsList': forUser(({ body }) => {
    const { allianceType, type, keyword } = body.queryParams
    const platform = allianceType as keyof typeof goodsOrders
    const sort = goodsOrders[platform]?.[Number(type) - 1] ?? fail(1001, '暂不支持该平台')
    const page = paged(searchGoods({ keyword, platform, sort }), {
      ...body,
      // For Vipshop, the app requests the next page with the id from the last response.
      currentPage: String(body.currentPage).replace('vip-', ''),
    })
    return {
      ...page,
      resultList: page.resultList.map((item) => ({
        goodsId: item.originGoodsId,
        goodsName: item.title,
        goodsImg: item.image,
        goodsUrl: item.goodsUrl,
        couponPrice: item.currentPrice,
        originalPrice: item.originalPrice,
        salesVolume: item.salesVolume,
        cashbackAmount: item.shareEarnings,
        commissionRate: Math.round((item.shareEarnings / item.currentPrice) * 100),
        allianceType: item.allianceType,
      })),
      ...(platform === 'VIP' && { requestId: `vip-${Number(String(body.currentPage).replace('vip-', '')) + 1}` }),
    }
  }),

  'POST /api/ljConf/create': forUser(({ body }) => {
    if (!body.goodsId || !body.goodsUrl) fail(1001, '请选择商品')
    if (!(body.perAmount >= 1 && body.totalCount >= 1)) fail(1002, '礼金金额或数量有误')
    const { confId } = startCampaign(body as Parameters<typeof startCampaign>[0]) ?? fail(1006, '礼金账户余额不足')
    return { confId }
  }),
  'POST /api/ljConf/queryEffect': forUser(({ body }) => {
    const platform = body.queryParams?.allianceType
    return paged(
      giftMoneyCampaigns()
        .filter(({ allianceType }) => !platform || allianceType === platform)
        .map(shown),
      body,
    )
  }),
  'POST /api/ljConf/stop': forUser(({ body }) => {
    const campaign = findCampaign(body.confId) ?? fail(1004, '活动不存在')
    if (campaign.status === 2) fail(1005, '活动已停止')
    stopCampaign(campaign)
  }),
  'GET /api/ljConf/detail': ({ query, user }) => {
    const campaign = findCampaign(query.id) ?? fail(1004, '活动不存在')
    if (query.needTransferLink !== 'true') return shown(campaign)
    const { convertedUrl, convertedCode } = promote(campaign.allianceType, String(campaign.goodsUrl), user.inviteCode)
    const intro = `【${campaign.goodsName}】领${campaign.perAmount}元礼金再下单`
    return {
      ...shown(campaign),
      transferLink: `${intro} ${convertedUrl}`,
      transferCommand: convertedCode && `${intro} ${convertedCode}`,
    }
  },

  'GET /api/lj/alipayWithdraw/detail': forUser(({ query }) => {
    const { failReason, refunds = [] } = findWithdrawal(query.withdrawNo) ?? fail(1004, '提现单不存在')
    return { failReason, details: refunds }
  }),
  'POST /api/lj/alipayWithdraw/apply': forUser(({ body: { amount, captchaVerifyParam } }) => {
    if (!captchaVerifyParam) fail(1003, '请先完成安全验证')
    if (!(amount > 0 && Number(amount.toFixed(2)) === amount)) fail(1001, '提现金额有误')
    const problem = withdrawGiftMoney(amount)
    if (problem) fail(1006, problem)
  }),

  'GET /api/finConfig/getFeeConfig': forUser(() => ({ alipayFeeRate })),
  'POST /api/recharge/createOrder': forUser(({ body, state }) => {
    const amount = Number(body.amount)
    if (!(amount >= 1)) fail(1001, '充值金额有误')
    if (!identityProof(state).isCertified) fail(10400, '请先完成实名认证，再充值礼金')
    return {
      success: true,
      orderNo: openPayOrder('LJ', {
        amount,
        msg: '礼金充值',
        target: 'gift-home',
        settle: (by, orderNo) => bookRecharge(amount, by, orderNo),
      }),
    }
  }),
  /** Pays any order from the user's balance. */
  'POST /api/lzv/payment/initiate': forUser(({ body: { orderNo, smsCode } }) => {
    if (!/^\d{6}$/.test(String(smsCode)) || smsCode === '000000') fail(1004, '验证码错误')
    const problem = payOrder(String(orderNo), 'balance')
    if (problem) fail(1005, problem)
  }),
})
