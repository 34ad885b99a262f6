import type { JumpAction } from '@/base/jumpAction'
import type { PagePath } from '@/router/pageTable'
import { bannerPicture, iconPicture } from './pictures'

const agreement = (protocolName: string, ...paragraphs: string[]) => ({
  protocolName,
  content: paragraphs.map((text) => `<p>${text}</p>`).join(''),
})
const link = (text: string, page: string) => ({ title: text, text, url: `/html/static-page/pages/${page}.html` })
const route = (name: string, page: PagePath, icon: string): JumpAction & { icon: string } => ({
  type: 0,
  data: { route: page },
  name,
  icon: iconPicture(icon),
})
const helpPage = (name: string) => `/html/static-page/pages/${name}/${name}.html`
const bubble = (id: string, content: string, icon: string, functionId: string) => ({
  id,
  status: 1,
  icon: iconPicture(icon),
  content,
  jumpFunction: { functionType: 0, functionId, functionName: content },
})

const shortCode = '#短标题#\n原价：#原价#元\n券后：#券后价#元\n#淘口令#'
const shortLink = '#短标题#\n原价：#原价#元\n券后：#券后价#元\n#短链接#'
const fullCode =
  '#名称#\n【原价】#原价#元\n【券后价】#券后价#元（#折扣#）\n复制 #淘口令# 打开App领券下单\n下载栗舟自购再省#自购佣金#元，邀请码：#邀请码#'
const fullLink =
  '#名称#\n【原价】#原价#元\n【券后价】#券后价#元（#折扣#）\n领券下单：#短链接#\n下载栗舟自购再省#自购佣金#元，邀请码：#邀请码#'
const byCode = { short: shortCode, full: fullCode, materialShare: '复制这段 #淘口令# 领券下单' }
const byLink = { short: shortLink, full: fullLink, materialShare: '领券下单：#短链接#' }

const identityTips = {
  person: {
    type: [1],
    content: '提现将打入<b>本人</b>的账户，认证后{{ modifyMonths }}个月内可以修改一次。',
    authLink: link('《个人认证协议》', 'identity'),
  },
  company: { type: [2, 3], content: '企业与个体户提现需要开具发票。', authLink: link('《企业认证协议》', 'identity') },
}
const identityTipsBefore = { all: { type: [1, 2, 3], content: '请使用本人身份信息完成认证。' } }
const withdrawAgreements = {
  person: { type: [1], Link: [link('《提现服务协议》', 'withdraw'), link('《代扣代缴说明》', 'tax')] },
  company: { type: [2, 3], Link: [link('《企业提现服务协议》', 'withdraw-company')] },
}

/** The remote parameters by key. Objects travel as JSON text. */
export const parameters: Record<string, unknown> = {
  'app.buried.point.data.config': { enabled: true },
  'app.shear.plate.config': {
    show: 1,
    dayCount: 2,
    intervalHour: 3,
    showClose: 1,
    title: '猜你想买',
    subtitle: '为你挑了{n}件高补贴好物',
    buttonText: '查看更多',
    showDontRemind: 1,
    dontRemindText: '今日不再提醒',
  },
  'app.public.icon.config': {
    list: [
      {
        id: 'home-red-packet',
        pagePath: 'pages/home/index',
        iconUrl: iconPicture('red-envelope'),
        status: 1,
        showClose: 1,
        name: '领红包',
        css: 'width: 112rpx; height: 112rpx; right: 24rpx; bottom: 280rpx',
        jumpPath: '/pages/platform/tb-qdhb',
      },
    ],
  },
  'app.global.clipboard.excludePages': { pages: ['pages/my/set/identity-auth'] },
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

  'app.home.bubble.nav.config': {
    status: 1,
    list: [
      bubble('bubble-1', '超级补贴', 'money-bag', '1'),
      bubble('bubble-2', '9.9包邮', 'package', '2'),
      bubble('bubble-3', '疯抢榜', 'fire', '3'),
    ],
  },
  'app.home.guide.config': {
    enable: 1,
    once: 0,
    onceKey: 'home-guide',
    allowSkip: 1,
    skipText: '跳过',
    anchors: { icons: '#guide-home-collection', activity: '#guide-home-activity' },
    steps: [
      { selector: '#guide-home-search', guideMessage: '粘贴商品标题，先查券再下单', radius: 20 },
      { anchor: 'icons', guideMessage: '各大平台的优惠都在这里', paddingTop: 4, paddingBottom: 4, radius: 14 },
      { anchor: 'activity', guideMessage: '每天的活动，返利更高', radius: 14 },
    ],
  },
  'app.bottom.notify.config': {
    bottomNotifyStatus: 1,
    bottomNotifyContent: '大促红包每天可领一次，领完再下单更省',
    bottomNotifyColor: '#ffffff',
    bottomNotifyBgcolor: '#ff3b79',
    bottomNotifyFilter: 90,
    speed: 40,
    bottomNotifyJumpFunction: { functionType: 0, functionId: '1', functionName: '超级补贴' },
  },
  'app.Jump.mini.program.prompt': {
    show: true,
    title: '温馨提示',
    content: '即将打开微信小程序',
    confirmText: '去打开',
    cancelText: '取消',
  },
  'app.settings.goods.top.list.link': {
    show: true,
    title: '多商品分享',
    content: '一次可以分享<b>20</b>件商品',
    Link: [link('使用教程', 'share-list')],
  },
  'app.super.subsidy.rules.config': { Link: [link('活动规则', 'super-subsidy')] },
  'app.bwc.progress': '1',

  'app.my.index.config': { show: true },
  'app.order.invalid.reason.config': {
    platformCodesShow: true,
    platformCodes: [0, 1, 2, 3],
    invalidReasonCodeMap: { 1: '订单已退款', 2: '使用了平台不返利的优惠', 3: '订单归属其他推广者' },
    rightsProtectionStatusMap: { 0: '部分维权', 1: '全部维权' },
  },
  'app.withdraw.list.link': { Link: [link('提现说明', 'withdraw'), link('税费说明', 'tax')] },
  'app.withdraw.agreement': withdrawAgreements,
  'app.withdraw.agreement.legacy': { all: { type: [1, 2, 3], Link: [link('《提现协议》', 'withdraw')] } },
  'app.identity.auth.top.prompt': identityTips,
  'app.identity.auth.top.prompt.legacy': identityTipsBefore,
  'app.authentication.verified.top.prompt': identityTips,
  'app.authentication.verified.top.prompt.legacy': identityTipsBefore,
  yzh_withdraw_enable: '1',

  'app.login.inviteCode.skip.prompt': {
    show: true,
    start: 'sure',
    popups: [
      {
        key: 'sure',
        title: '确认跳过？',
        content: '填写邀请码可以得到导师的指导，\n跳过后仍可在设置中填写。',
        confirmText: '去填写',
        cancelText: '仍要跳过',
        confirmAction: 'close',
        cancelAction: 'skip',
      },
    ],
  },
  'app.inviter.prompt.config': {
    show: true,
    title: '绑定须知',
    content: '',
    contentList: ['邀请人绑定后不能更改', '请向邀请你的人索取邀请码'],
  },
  'app.certification.tutorial.config': {
    person: { type: [1], show: true, title: '认证教程', content: '', Link: [link('个人认证步骤', 'identity-person')] },
    company: { type: [2, 3], show: true, title: '认证教程', content: '', Link: [link('企业认证步骤', 'identity-company')] },
  },

  'app.settings.goods.list.cover': {
    coverList: ['wrapped-gift', 'shopping-bags', 'red-apple', 'dress'].map((icon) => bannerPicture(icon, '好物清单', 588)),
    qrCrop: { width: 200, height: 200 },
    coverCrop: { width: 375, height: 210 },
  },
  'app.settings.mid.page.top.link': {
    show: true,
    title: '模板中心',
    content: '选一个模板，一分钟做好推广页',
    Link: [link('帮助', 'mid-page')],
  },
  'app.holiday.pop.up.window': { show: true, title: '假期提现通知', content: '假期内的提现将在节后处理。' },
  'app.payment.method': {
    value: 'alipay',
    list: [
      { code: 'alipay', icon: iconPicture('credit-card'), labelPay: '支付宝', show: true },
      { code: 'balance', icon: iconPicture('money-bag'), labelPay: '账户余额', show: true },
    ],
  },
  'app.global.style.horse.racing': {
    topStyle: { imageTitle: 'color: #fff; font-weight: 700', imageSubtitle: 'color: #fff3d6' },
    coverStyle: { imageTitle: 'color: #fff; font-weight: 700', imageSubtitle: 'color: #fff3d6' },
  },
  'app.help.page.config': {
    sections: [
      {
        id: 1,
        layout: 'topGrid',
        title: '自助服务',
        text: '不用等，自己就能办',
        items: [
          route('订单问题', '/pages/my/help/list', 'package'),
          route('找回订单', '/pages/my/find-order', 'magnifying-glass-tilted-left'),
          route('平台授权', '/pages/my/set/auth', 'key'),
          route('联系客服', '/pages/my/customerService/index', 'speech-balloon'),
        ],
      },
      {
        id: 2,
        layout: 'grid2',
        title: '新手入门',
        items: [
          route('粘贴查券', '/pages/convert-link/index', 'link'),
          route('0元购', '/pages/platform/xr0yg', 'wrapped-gift'),
          route('会员权益', '/pages/my/vip/index', 'crown'),
          route('商学院', '/pages/my/college', 'graduation-cap'),
        ],
      },
      {
        id: 3,
        layout: 'cell',
        title: '大家都在问',
        items: [
          { type: 4, name: '什么是比价订单？', data: { link_type: 0, url: helpPage('shimoshibijiadingdan_') } },
          { type: 4, name: '收货了但没有收到返利怎么办？', data: { link_type: 0, url: helpPage('shouhuoledanmeiyaofanlizenmoban_') } },
          route('订单为什么会失效？', '/pages/my/help/dingdansixiao', 'warning'),
          route('怎样修改提现账户？', '/pages/my/set/index', 'gear'),
        ],
      },
    ],
  },

  'vov.scroll.ad.config': {
    enabled: 1,
    content: '云发单新用户可免费体验三天',
    fontColor: '#ff3b79',
    bgColor: '#fff0f5',
    opacity: 100,
    speed: 40,
  },
  'cloud:billing:login:configuration': {
    tips: {
      show: true,
      title: '登录须知',
      list: [
        { index: '1', content: '请使用', content1: '实名半年以上的微信' },
        { index: '2', content: '首次登录后，先在手机上保持微信在线' },
      ],
    },
    tutorialModal: { images: [bannerPicture('mobile-phone', '打开微信扫一扫')] },
    wxLoginTips: ['请在两分钟内完成扫码', '扫码后请在手机上确认登录'],
    dialogs: {
      logOut: { title: '退出登录', content: '退出后将停止发单，确定退出吗？' },
      replace: { title: '更换微信', content: '更换后原微信的设置将清空。' },
      addAccount: { title: '添加账号', content: '添加账号需要购买新的云设备。' },
    },
    tutorial: { show: true, image: bannerPicture('open-book', '云发单教程'), linkEnabled: false },
    tutorialEntry: { show: true, action: 'jump', prefixText: '登录遇到问题？', linkText: '查看教程' },
  },
  'cloud:order:login:tutorial:config': {
    title: '云发单登录教程',
    author: '栗舟',
    date: '2024-06-01',
    list: [
      { type: 'bigTitle', content: '三步完成登录' },
      { type: 'smallTitle', content: '第一步' },
      { type: 'content', content: '点击登录，等待二维码出现。' },
      { type: 'richText', content: '<p>第二步：用<b>微信扫一扫</b>，并在手机上确认。</p>' },
    ],
  },
  'mid.page.cloud.bill.template.id': '1',

  'app.protocol.user_agreement': agreement('用户协议', '欢迎使用栗舟。使用本服务即表示你同意本协议。', '返利以平台实际结算为准。'),
  'app.protocol.privacy_policy': agreement('隐私政策', '我们只收集提供服务所必需的信息。', '你可以随时在设置中注销账号。'),
  'app.protocol.perinfo_collect': agreement('个人信息收集清单', '手机号：用于登录。', '设备标识：用于保障账号安全。'),
  'app.protocol.perinfo_share': agreement('个人信息共享清单', '下单平台：用于订单归属。'),
  'app.protocol.acc_cancel_notice': agreement('账号注销须知', '注销后账号内的余额、订单与团队将无法恢复。'),
  'app.protocol.lj_service': agreement('礼金服务协议', '礼金创建后，未领取的部分到期退回。'),
  'app.protocol.cloud_billing': agreement('云发单服务协议', '云设备到期后将自动停止发单。'),
  'app.protocol.withdraw': agreement('提现协议', '提现金额将在三个工作日内到账。'),
  'app.protocol.withholding_tax': agreement('代扣代缴说明', '税费按国家规定代扣代缴。'),
  'app.withdraw.alipay.tip': { show: true, title: '提现说明', content: '<p>提现将在<b>三个工作日</b>内到账支付宝。</p>' },
  'app.income.history.tip': { show: true, title: '历史收益', content: '<p>数据每天凌晨更新，仅供参考。</p>' },
}
