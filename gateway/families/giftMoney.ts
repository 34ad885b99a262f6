import { account } from '../data/account'
import { searchGoods } from '../data/goods'
import { fail, family, forUser } from '../family'

/** Campaigns with gift money: each for one product of a platform that offers it. */
const campaigns = () =>
  searchGoods({ platform: ['TAOBAO', 'JD', 'VIP'], sort: 'sales-down' })
    .slice(0, 12)
    .map((item, place) => ({
      id: place + 1,
      confId: 7000 + place,
      allianceType: item.allianceType,
      originGoodsId: item.originGoodsId,
      goodsName: item.title,
      goodsImg: item.image,
      couponPrice: item.currentPrice,
      originalPrice: item.originalPrice,
      couponAmount: item.allianceType === 'VIP' ? 0 : item.couponAmount,
      perAmount: 1 + (place % 5),
    }))

export default family({
  'GET /api/ljConf/detail': forUser(({ query }) => campaigns().find(({ id }) => id === Number(query.id)) ?? fail(1004, '活动不存在')),
  'GET /api/ljConf/balance': forUser(() => ({
    credit: 268.5,
    alipayWithdrawable: 200,
    alipayNonWithdrawable: 68.5,
    balanceAccountAmount: account().balance,
  })),
  'GET /api/ljConf/platformShowConfig': () => ({ TAOBAO: { show: 1 }, JD: { show: 1 }, VIP: { show: 1 }, PDD: { show: 0 } }),
  'GET /api/lj/alipayWithdraw/detail': forUser(() => ({
    failReason: '支付宝账号与实名信息不一致',
    details: [
      { status: 1, statusName: '退款成功' },
      { status: 2, statusName: '退款失败' },
      { status: 3, statusName: '已跳过' },
    ].map((state, place) => ({
      id: place + 1,
      buyerLogonId: '138****8000',
      refundAmount: 50 * (place + 1),
      rechargeOrderNo: `LJ20240501000${place}`,
      ...state,
    })),
  })),
  'POST /api/recharge/createOrder': forUser(({ body }) => {
    if (Number(body.amount) <= 0) fail(1001, '充值金额有误')
    return { success: true, orderNo: `LJ${Date.now()}`, errorMsg: '' }
  }),
  'POST /api/lzv/payment/initiate': forUser(({ body }) => ({ success: true, orderNo: body.orderNo })),
})
