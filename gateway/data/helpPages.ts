/**
 * The static pages that answer questions about orders, by file name. Each has the question first, then the
 * paragraphs of its answer.
 */
export const helpPages: Record<string, [question: string, ...answer: string[]]> = {
  meituandingdanmeuanfanlishixiao_: [
    '下单后订单什么时候显示出来？',
    '淘宝、京东、拼多多的订单一般在付款后30分钟内显示，大促期间会晚一些，最迟24小时。',
    '外卖、打车和酒店订单在服务完成后显示。超过24小时仍没有，请到“我的-找回订单”按订单编号查找。',
  ],
  xiadanhoubuxiansgshibaideyuanyin: [
    '下单后不显示订单/绑定失败的原因',
    '1. 没有从栗舟跳转下单，或跳转后又打开了其他渠道的链接。',
    '2. 下单的平台账号与授权的账号不一致。',
    '3. 使用了其他返利软件的红包或优惠。',
    '请到“我的-找回订单”输入订单编号，符合条件的订单会重新绑定。',
  ],
  shimoshibijiadingdan_: [
    '什么是比价订单？',
    '下单前在多个渠道打开过同一件商品，平台会把订单判定为比价订单，返利随之降低，甚至没有。',
    '建议先在栗舟查好券，再直接跳转下单，中途不要切换到其他渠道。',
  ],
  xiadanhoufanliheuyiyangdeyuanyin: [
    '下单后的返利与查询时不一样的原因',
    '查询时显示的是按商品标价预估的返利。使用红包、购物金或津贴后，平台按实际付款金额计算，所以会少一些。',
    '商家调整返利比例时，以付款时的比例为准。',
  ],
  dingdanshenqingshengyingxiangma_: [
    '订单申请售后对返利会产生影响吗？',
    '会。全部退款的订单没有返利；部分退款的订单，按剩余的付款金额重新计算。',
    '只换货、不退款的订单不受影响。',
  ],
  keyitongshigoumaduogeshangpinma_: [
    '可以同时购买多个商品吗？',
    '可以。请把每件商品都从栗舟跳转后加入购物车，再一起付款，每件商品会各显示为一笔订单。',
    '部分类目每月可返利的件数有上限，见“订单为什么会失效？”中的表格。',
  ],
  tongyijianshangpeishimobiandile_: [
    '同一件商品的返利为什么变低了？',
    '返利比例由商家设置，随时可能调整；活动结束后，额外的补贴也会取消。请以下单前商品页显示的为准。',
  ],
  shouhuoledanmeiyaofanlizenmoban_: [
    '收货了但没有收到返利怎么办？',
    '确认收货后，返利先显示为“已收货”，次月22日结算到余额，随后即可提现。',
    '过了结算时间仍没有到账，请带上订单编号联系客服。',
  ],
  waimaidingdanbuxgshibaideyuanyin: [
    '外卖订单不显示/绑定失败的原因',
    '1. 领取红包后没有在当天用同一账号下单。',
    '2. 通过其他入口重新进入了外卖平台。',
    '3. 订单已取消或退款。',
  ],
  meituandingdanmeuanfanlishixiao_2: [
    '美团订单没有退款 为什么显示因为退款返利失效？',
    '骑手少送、商家部分退差价，都会被平台记为退款。平台会重新核对，核对无误的订单将在次月恢复返利。',
  ],
  dachedingdanbuxiyongjindeyuanyin: [
    '打车订单不显示/失效0佣金的原因',
    '1. 使用了企业支付或亲友代付。',
    '2. 行程由平台取消，或全部用优惠券抵扣。',
    '3. 订单在行程结束并付款后才显示，最迟次日。',
  ],
}
