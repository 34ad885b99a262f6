const shortCode = '#短标题#\n原价：#原价#元\n券后：#券后价#元\n#淘口令#'
const shortLink = '#短标题#\n原价：#原价#元\n券后：#券后价#元\n#短链接#'
const fullCode =
  '#名称#\n【原价】#原价#元\n【券后价】#券后价#元\n复制 #淘口令# 打开App领券下单\n下载栗舟自购再省#自购佣金#元，邀请码：#邀请码#'
const fullLink =
  '#名称#\n【原价】#原价#元\n【券后价】#券后价#元\n领券下单：#短链接#\n下载栗舟自购再省#自购佣金#元，邀请码：#邀请码#'
const byCode = { short: shortCode, full: fullCode, materialShare: '复制这段 #淘口令# 领券下单' }
const byLink = { short: shortLink, full: fullLink, materialShare: '领券下单：#短链接#' }

export default {
  'app.custom.copywriting': {
    TAOBAO: byCode,
    JD: byLink,
    PDD: byLink,
    VIP: byLink,
    DOUYIN: byCode,
    KUAISHOU: byCode,
    SUNING: byLink,
  },
  'app.taobao.super.pkg.switch.show': { show: true, beginDate: '', endDate: '' },
  'app.Jump.mini.program.prompt': {
    show: true,
    title: '温馨提示',
    content: '即将打开微信小程序',
    confirmText: '去打开',
    cancelText: '取消',
  },
  'app.bwc.progress': '1',
  'app.order.invalid.reason.config': {
    platformCodesShow: true,
    platformCodes: [0, 1, 2, 3],
    invalidReasonCodeMap: { 1: '订单已退款', 2: '使用了平台不返利的优惠', 3: '订单归属其他推广者' },
    rightsProtectionStatusMap: { 0: '部分维权', 1: '全部维权' },
  },
}
