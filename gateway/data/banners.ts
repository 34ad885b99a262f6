import type { JumpAction } from '@/base/jumpAction'
import type { BannerItem } from '@/common/service/banners'
import type { PopupAdConfig } from '@/common/service/popups'
import type { PagePath } from '@/router/pageTable'
import { activities } from './activities'
import { bannerPicture, iconPicture, portraitPicture, squarePicture } from './pictures'

// The targets of banners: one function for each kind of jump that the app knows.
const page = (route: PagePath | `${PagePath}?${string}`): JumpAction => ({ type: 0, data: { route } })
const activity = (code: string, isOpenApp = false): JumpAction => {
  const { id, allianceType, activityUrl, originId } = activities.find((each) => each.code === code)!
  return { type: 1, params: id, isOpenApp, allianceType, activityUrl, originId }
}
const customPage = (params: number): JumpAction => ({ type: 2, params })
const campaign = (marketingType: number, activityId: number): JumpAction => ({
  type: 3,
  data: { marketingType, activityId },
})
const link = (link_type: number, url: string, appOriginId?: string): JumpAction => ({
  type: 4,
  data: { link_type, url, appOriginId },
})
const channel = (params: number): JumpAction => ({ type: 5, params })

type Entry = [name: string, icon: string, jump: JumpAction]

const banner = ([name, icon, jump]: Entry): BannerItem => ({ ...jump, name, imageUrl: bannerPicture(icon, name) })
/** A banner with a different height than usual, for a width of 1050. */
const high =
  (height: number) =>
  ([name, icon, jump]: Entry): BannerItem => ({ ...jump, name, imageUrl: bannerPicture(icon, name, height) })
const tile = ([name, icon, jump]: Entry): BannerItem => ({ ...jump, name, imageUrl: iconPicture(icon) })
const square = ([name, icon, jump]: Entry): BannerItem => ({ ...jump, name, imageUrl: squarePicture(icon, name) })

/** The `speed` of the first entry applies to the whole region. */
const region = (draw: (entry: Entry) => BannerItem, speed: number, ...entries: Entry[]): BannerItem[] =>
  entries.map((entry, place) => ({ ...draw(entry), ...(place === 0 && { speed }) }))

const superRed: Entry = ['超级红包 每天三次机会', 'red-envelope', activity('TB_SUPER_RED', true)]
const subsidy: Entry = ['超级补贴 限时限量', 'money-bag', campaign(1, 1)]
const newUser: Entry = ['新人0元购 首单福利', 'wrapped-gift', campaign(0, 1)]
const invite: Entry = ['邀请好友 一起省一起赚', 'handshake', page('/pages/my/invite/index')]
const race: Entry = ['带货赛马 冲榜赢大奖', 'trophy', campaign(3, 1)]
const cheap: Entry = ['9.9包邮 低至1元起', 'package', page('/pages/platform/tb-by')]

const platformGrid = (...more: Entry[]): Entry[] => [
  ['超级红包', 'red-envelope', activity('TB_SUPER_RED', true)],
  ['品牌特卖', 'handbag', page('/pages/platform/tb-pphh')],
  ['疯抢榜', 'fire', page('/pages/platform/tb-fqb')],
  ['9.9包邮', 'package', page('/pages/platform/tb-by')],
  ['会场', 'confetti-ball', customPage(1)],
  ...more,
]

export const regions: Record<number, BannerItem[]> = {
  // The tab "我的". The sample's home page shows the same banners.
  0: region(
    banner,
    3,
    invite,
    race,
    ['品牌会场 大牌3折起', 'handbag', customPage(1)],
    ['外卖节 天天领券', 'takeout-box', customPage(2)],
    ['周末去哪玩 门票立减', 'ferris-wheel', customPage(3)],
  ),
  // The tab "本地生活". The regions 18 to 22 are its other pictures.
  6: region(
    high(680),
    4,
    ['外卖红包 每天可领', 'takeout-box', activity('MEITUAN_COUPON')],
    ['周末出发 门票立减', 'airplane', activity('FEIZHU_TRAVEL')],
  ),
  // Above the materials of a platform: Taobao, Pinduoduo, JD.
  7: region(banner, 3, superRed, cheap),
  8: region(banner, 3, ['拼多多好货 天天低价', 'shopping-bags', page('/pages/platform/pdd-sphd')]),
  9: region(banner, 3, ['京东好物 爆款等你来购', 'shopping-cart', page('/pages/platform/jd-sphd')]),
  // The square pictures on the home page.
  25: region(square, 5, cheap, superRed, subsidy, newUser, race),

  // The Taobao page, then "热销尖货" (29) and "猫超爆款" (30).
  12: region(banner, 3, superRed, cheap),
  34: region(banner, 3, ['品牌会场 大牌3折起', 'handbag', customPage(1)]),
  32: region(tile, 5, ...platformGrid(['聚划算', 'alarm-clock', page('/pages/platform/tb-jhs')])),
  29: region(banner, 3, ['热搜好物 大家都在买', 'fire', page('/pages/platform/tb-fqb')]),
  30: region(banner, 3, ['天猫热搜 品质之选', 'crown', page('/pages/platform/tb-fqb')]),

  // The JD page.
  13: region(banner, 3, ['京东超市 次日达', 'shopping-bags', activity('JD_SUPERMARKET', true)]),
  33: region(
    tile,
    5,
    ['百亿补贴', 'money-bag', activity('JD_BILLION', true)],
    ['京东超市', 'shopping-cart', activity('JD_SUPERMARKET', true)],
    ['9.9专区', 'package', page('/pages/platform/jd-sphd?type=2')],
    ['秒杀', 'alarm-clock', page('/pages/platform/jd-sphd?type=6')],
    ['中免日上', 'lipstick', page('/pages/platform/zmrs')],
  ),

  // The Pinduoduo page.
  14: region(banner, 3, ['百亿补贴 正品险护航', 'fire', activity('PDD_BILLION', true)]),
  26: region(
    tile,
    4,
    ['今日爆款', 'fire', page('/pages/platform/pdd-sphd?type=2')],
    ['限时秒杀', 'alarm-clock', page('/pages/platform/pdd-sphd?type=6')],
    ['品质好物', 'sparkles', channel(2)],
    ['佣金翻倍', 'chart-increasing', page('/pages/platform/pdd-yjfb')],
    ['百亿补贴', 'money-bag', activity('PDD_BILLION', true)],
    [
      '频道活动',
      'confetti-ball',
      page('/pages/platform/pdd-channel-activity?channelType=62&keyword=水果&title=多多水果'),
    ],
    [
      '比价说明',
      'magnifying-glass-tilted-left',
      link(0, '/html/static-page/pages/pinduoduobijiashuoming/pinduoduobijiashuoming.html'),
    ],
  ),
  27: region(banner, 3, ['多多佣金翻倍 限时开放', 'chart-increasing', page('/pages/platform/pdd-yjfb')]),
  28: region(
    square,
    3,
    ['水果', 'red-apple', activity('PDD_BILLION')],
    ['零食', 'cookie', activity('PDD_BILLION')],
    ['日用', 'soap', activity('PDD_BILLION')],
  ),

  // The Douyin page.
  15: region(banner, 3, ['抖音商城 每日秒杀', 'alarm-clock', activity('DOUYIN_MALL', true)]),
  31: region(
    square,
    3,
    ['超市', 'shopping-cart', page('/pages/platform/dy-dycs')],
    ['超值购', 'thumbs-up', page('/pages/platform/dy-dyczg')],
    ['1元购', 'coin', page('/pages/platform/dy-dy1yg')],
    ['高佣榜', 'trophy', page('/pages/platform/dy-commission-rank')],
  ),

  16: region(banner, 3, ['快手小店 源头好货', 'video-camera', channel(1)]),
  // The Suning page.
  23: region(banner, 3, ['苏宁家电节 以旧换新', 'television', activity('SUNING_HOME', true)]),
  // A banner without a jump opens the activities on the Xianyu page.
  24: region(
    banner,
    3,
    ['闲鱼好物 官方补贴', 'recycling-symbol', {}],
    ['旧手机回收', 'mobile-phone', activity('XY_RECYCLE')],
  ),

  18: region(high(900), 3, ['美团外卖 天天领红包', 'takeout-box', page('/pages/life/mt-takeout')]),
  19: region(high(900), 3, ['淘宝闪购 外卖大额券', 'bubble-tea', page('/pages/life/elm')]),
  20: region(high(900), 3, ['在线点餐 低至5折', 'hamburger', link(2, '/api/davEvo/orderFoodEntrance')]),
  21: region(high(460), 3, ['京东外卖 百亿补贴', 'bento-box', page('/pages/life/transfer?source=jdwm')]),
  22: region(high(460), 3, ['美团酒店 低至1折', 'hotel', page('/pages/life/mt-hotel')]),

  // The functions on the home page of cloud billing.
  35: region(
    tile,
    2,
    ['朋友圈发单', 'camera-with-flash', page('/pages/my/cloud-billing/bill-funcs/moments/index')],
    ['自定义跟群', 'busts-in-silhouette', page('/pages/my/cloud-billing/add-customGroup-edit')],
    ['关键词回复', 'speech-balloon', page('/pages/my/cloud-billing/bill-funcs/keyword/keyword-reply/index')],
    ['入群欢迎语', 'waving-hand', page('/pages/my/cloud-billing/bill-funcs/welcome-message/index')],
    ['个人号导购', 'shopping-bags', page('/pages/my/cloud-billing/bill-funcs/shopping-guide/index')],
    ['个性化配置', 'gear', page('/pages/my/cloud-billing/bill-funcs/custom-config/index')],
    ['聚合答疑', 'red-question-mark', page('/pages/my/cloud-billing/bill-funcs/aggregate-qa/index')],
    ['数据报表', 'bar-chart', page('/pages/my/cloud-billing/bill-funcs/data-report/index')],
    ['源头群素材', 'package', page('/pages/my/cloud-bill/index')],
    ['网页控制台', 'laptop', page('/pages/webview/vov-plus?url=/sample/cloud-console')],
  ),

  // The regions 36 to 41 are the menus of the tab "我的".
  36: region(
    tile,
    4,
    ['我的订单', 'package', page('/pages/my/order')],
    ['我的团队', 'people-hugging', page('/pages/my/team/index')],
    ['权益中心', 'crown', page('/pages/my/vip/index')],
    ['我的收藏', 'red-heart', page('/pages/my/collect')],
    ['我的足迹', 'paw-prints', page('/pages/my/footprint')],
    ['找回订单', 'magnifying-glass-tilted-left', page('/pages/my/find-order')],
    ['云发单', 'robot', page('/pages/my/cloud-billing/index')],
    // The next four are hidden while myFlag is on.
    ['升级中心', 'rocket', page('/pages/my/vip/index')],
    ['定制邀请码', 'admission-tickets', page('/pages/my/invitation-code/custom')],
    ['商学院', 'graduation-cap', page('/pages/my/college')],
    ['团队平移', 'counterclockwise-arrows-button', link(0, '/html/static-page/pages/team.html')],
    ['多商品分享', 'shopping-bags', page('/pages/my/goods/share')],
  ),
  37: region(
    tile,
    4,
    ['邀请好友', 'handshake', page('/pages/my/invite/index')],
    ['带货赛马', 'trophy', campaign(3, 1)],
    ['VIP冲刺', 'rocket', campaign(4, 1)],
    ['超红赛', 'red-envelope', campaign(5, 1)],
    ['礼金推广', 'wrapped-gift', page('/pages/platform/lj')],
    ['模板中心', 'artist-palette', page('/pages/mid-page/index')],
    ['活动中心', 'confetti-ball', page('/pages/my/activity/index')],
    ['营销日历', 'calendar', page('/pages/my/activity/calendar')],
  ),
  38: region(
    tile,
    4,
    ['联系客服', 'speech-balloon', page('/pages/my/customerService/index')],
    ['导师微信', 'handshake', { type: 0, data: { route: '' } }],
    ['帮助中心', 'open-book', page('/pages/my/help/index')],
    ['小程序', 'mobile-phone', link(4, 'pages/index/index', 'gh_lizhou_sample')],
    // These links lead to other pages while myFlag is on.
    ['推广守则', 'scroll', link(0, '/html/static-page/pages/promotion.html')],
    ['商务合作', 'briefcase', link(0, '/html/static-page/pages/business.html')],
    ['企业介绍', 'office-building', link(0, '/html/static-page/pages/about.html')],
  ),
  39: region(
    tile,
    4,
    ['收益报表', 'chart-increasing', page('/pages/my/income/index')],
    ['账单', 'clipboard', page('/pages/my/income/bill')],
    ['粉丝报表', 'bar-chart', page('/pages/my/income/fan-feport')],
    ['提现', 'money-bag', page('/pages/my/withdraw')],
  ),
  40: region(
    tile,
    1,
    ['怎样下单才有返利？', 'light-bulb', link(0, '/html/static-page/pages/rebate.html')],
    ['哪些优惠不能同时用？', 'warning', link(0, '/html/static-page/pages/coupon.html')],
  ),
  41: region(
    high(445),
    2,
    ['红包页', 'red-envelope', link(3, '/pages/activity/hb/index')],
    ['淘宝会场', 'shopping-bags', link(1, '/sample/venue?title=淘宝会场')],
  ),
}

/**
 * One popup for each kind of jump. The first one shows once a day. But each response changes its `updateTime`,
 * so you can see it again.
 */
export const homePopups = (): PopupAdConfig[] => {
  const entries: Entry[] = [
    ['签到红包 每天领一次', 'red-envelope', page('/pages/platform/tb-qdhb')],
    superRed,
    ['品牌会场 大牌3折起', 'handbag', customPage(1)],
    subsidy,
    ['怎样下单才有返利？', 'light-bulb', link(0, '/html/static-page/pages/rebate.html')],
    ['快手小店 源头好货', 'video-camera', channel(1)],
  ]
  return entries.map(([name, icon, jump], place) => ({
    ...jump,
    name,
    id: 9001 + place,
    imgUrl: portraitPicture(icon, name, 1289),
    showPosition: 0,
    showAudienceType: place === 0 ? 4 : 1,
    showCount: 1,
    weight: 10 - place,
    timeMode: 1,
    startTime: 0,
    endTime: 23,
    updateTime: Date.now(),
    noRemind: place % 2 === 0 ? 1 : 0,
  }))
}
