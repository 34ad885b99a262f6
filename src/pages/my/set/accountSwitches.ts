/** The account's switches, in the order in which the settings show them. */
export const accountSwitches = [
  {
    field: 'jdCouponLinkMode',
    title: '京东券短链开关',
    label: '开启后，京东优惠券转链为短链接；关闭后，使用京东原链接',
  },
  { field: 'globalMessageBlock', title: '全体消息屏蔽', label: '开启此选项，则不再推送任何消息' },
  {
    field: 'personalizeGoodsRecommend',
    title: '个性化商品推荐',
    label: '关闭后，将降低产品推荐和个人喜欢的相关度；数据来源于商品销售第三方平台',
  },
  { field: 'orderPrivacy', title: '订单隐私', label: '开启时间内支付的订单将得到隐私保护' },
] as const

/** Whether a switch is on. It is off for 0, "0" and an empty text. A switch that the gateway doesn't send yet is on. */
export const isSwitchedOn = (value: unknown): boolean => Number(value ?? 1) !== 0
