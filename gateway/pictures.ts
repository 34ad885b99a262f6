import { type Context, Hono } from 'hono'
import { renderSVG } from 'uqr'
import { guidePictures } from '@/pages/my/store/guide'
import { chance } from './data/chance'
import { collegePicture } from './data/collegePictures'
import { type Drawing, draw } from './data/drawing'
import { invitationPicture } from './data/invitationPictures'
import { tutorialPicture } from './data/tutorialPictures'
import { motifOfRight, vipTitle } from './data/vipPictures'

const svg = (c: Context, picture: string) =>
  c.body(picture, 200, {
    'Content-Type': 'image/svg+xml; charset=utf-8',
    'Cache-Control': 'public, max-age=86400',
    // The sample's web pages use another host name of this machine, so their pictures come from another origin.
    'Access-Control-Allow-Origin': '*',
  })

const hueOf = (seed: string) => chance(seed).whole(0, 359)
const shadow = (x: number, y: number, width: number) =>
  `<ellipse cx="${x}" cy="${y}" rx="${width / 2}" ry="${width / 11}" fill="#000" opacity=".1"/>`
const glow = (x: number, y: number, radius: number, opacity = 0.55) =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="#fff" opacity="${opacity}"/>`

/** The pictures of goods: the item itself, a close-up, several of them, and one beside shopping bags. */
const goodsPicture = (icon: string, place: string, view: number): string => {
  const scenes: Pick<Drawing, 'ground' | 'motifs'>[] = [
    { ground: glow(400, 390, 300) + shadow(400, 650, 420), motifs: [{ icon, x: 400, y: 410, size: 470 }] },
    { ground: glow(250, 250, 420, 0.4), motifs: [{ icon, x: 470, y: 450, size: 760, turn: -14 }] },
    {
      ground: shadow(400, 620, 640),
      motifs: [
        { icon, x: 200, y: 450, size: 300, turn: -8 },
        { icon, x: 600, y: 450, size: 300, turn: 8 },
        { icon, x: 400, y: 420, size: 390 },
      ],
    },
    {
      ground: glow(400, 400, 260) + shadow(400, 640, 560),
      motifs: [
        { icon: 'shopping-bags', x: 580, y: 470, size: 320, turn: 6 },
        { icon, x: 310, y: 430, size: 400 },
      ],
    },
  ]
  return draw({ width: 800, height: 800, hue: hueOf(icon + place) + view * 12, ...scenes[view % scenes.length] })
}

const chapters = ['品质之选', '细节看得见', '贴心好用', '放心购买']
const chapterIcons = ['sparkles', 'magnifying-glass-tilted-left', 'thumbs-up', 'delivery-truck']

const detailPicture = (icon: string, place: string, part: number): string => {
  const hue = hueOf(icon + place)
  const side = part % 2 ? 1 : -1
  return draw({
    width: 750,
    height: 900,
    hue: hue + part * 14,
    light: part % 2 ? [98, 90] : [90, 80],
    ground: glow(375 + side * 60, 540, 270) + shadow(375, 790, 420),
    motifs: [
      { icon: chapterIcons[part % 4]!, x: 375, y: 90, size: 70 },
      { icon, x: 375, y: 540, size: 430, turn: side * 7 },
    ],
    texts: [{ text: chapters[part % 4]!, x: 375, y: 200, size: 52, color: `hsl(${hue} 45% 28%)`, anchor: 'middle' }],
  })
}

interface BannerLook {
  width?: number
  height?: number
  hue?: number
  /** The size of the headline. */
  letter?: number
  /** The horizontal position of the icons, as a share of the width. */
  motifsAt?: number
  /** The page's back arrow covers the left edge, so the headline starts further to the right. */
  hasArrow?: boolean
  /** Places the headline below the icon, which suits a narrow picture. */
  isStacked?: boolean
  /** The link in the QR code of a poster. */
  link?: string
}
/** Dark enough for white text. */
const groundLight = (hue: number): [number, number] => (hue > 20 && hue < 190 ? [46, 38] : [66, 58])
/**
 * A picture with a headline, and icons on its right. On a poster both are near the top and there is only one icon,
 * because a QR code covers the lower part.
 */
const banner = (
  icons: string[],
  text: string,
  { width = 1050, height = 360, hue = 200 + hueOf(text + icons[0]) / 2, ...own }: BannerLook = {},
): string => {
  const size = Math.min(height * 0.62, width * 0.3)
  const [line = '', second = ''] = text.split(' ')
  const letter = own.letter ?? Math.min(height * 0.19, (width * 0.56) / Math.max(line.length, 4))
  const isPoster = height > width
  if (own.isStacked) {
    const foot = height * (second ? 0.8 : 0.84)
    return draw({
      width,
      height,
      hue,
      light: groundLight(hue % 360),
      ground: glow(width / 2, height * 0.42, width * 0.36, 0.28),
      motifs: icons.map((icon) => ({ icon, x: width / 2, y: height * 0.42, size: width * 0.46 })),
      texts: [
        { text: line, x: width / 2, y: foot, size: letter, anchor: 'middle' },
        { text: second, x: width / 2, y: foot + letter, size: letter * 0.58, anchor: 'middle' },
      ],
    })
  }
  let middle = height * 0.5
  // A tall banner at the top of a page has a search bar over its upper third.
  if (height > 600) middle = height * 0.6
  if (isPoster) middle = height * 0.24
  let head = middle + letter * 0.36
  if (isPoster || second) head = middle - height * 0.02
  if (own.hasArrow) head = height * 0.58
  const left = width * (own.hasArrow ? 0.14 : 0.06)
  const right = width * (own.motifsAt ?? 0.8)
  const code = renderSVG(own.link ?? '', { border: 2 }).replace('<svg', `<svg x="30%" y="50%" width="40%" height="40%"`)
  return draw({
    width,
    height,
    hue,
    light: groundLight(hue % 360),
    ground:
      glow(right, middle, size * 0.72, 0.28) +
      glow(width * 0.98, height * 0.1, size * 0.5, 0.14) +
      (own.link ? code : ''),
    motifs: icons.slice(0, isPoster ? 1 : undefined).map((icon, n) => ({
      icon,
      x: right + n * size * 0.42 * (n % 2 ? -1 : 1),
      y: middle + size * 0.26 * n,
      size: size / (1 + n * 0.7),
      turn: n * 10,
    })),
    texts: [
      { text: line, x: left, y: head, size: letter },
      { text: second, x: left, y: head + letter * 1.15, size: letter * 0.58 },
    ],
  })
}

const tile = (icon: string): string =>
  draw({
    width: 160,
    height: 160,
    ground: `<rect x="12" y="12" width="136" height="136" rx="48" fill="hsl(${hueOf(icon)} 85% 93%)"/>`,
    motifs: [{ icon, x: 80, y: 80, size: 92 }],
  })

/** A tile with the first word of its name below the icon. */
const square = (icon: string, text: string): string => {
  const hue = hueOf(icon + text)
  return draw({
    width: 300,
    height: 300,
    hue,
    light: [94, 82],
    ground: glow(150, 120, 92, 0.5),
    motifs: [{ icon, x: 150, y: 120, size: 140 }],
    texts: [{ text: text.split(' ')[0]!, x: 150, y: 262, size: 42, color: `hsl(${hue} 55% 30%)`, anchor: 'middle' }],
  })
}

const faces = [
  'panda',
  'fox',
  'cat-face',
  'dog-face',
  'rabbit-face',
  'koala',
  'tiger-face',
  'bear',
  'hamster',
  'penguin',
  'owl',
  'otter',
  'frog',
]

const avatar = (seed: string): string =>
  draw({
    width: 200,
    height: 200,
    hue: hueOf(seed),
    light: [90, 78],
    motifs: [{ icon: chance(`face${seed}`).pick(faces), x: 100, y: 108, size: 140 }],
  })

/** The service's own pictures, by a part of their path: icons and headline. The first match applies. */
const known: [RegExp, icons: string, text?: string, look?: BannerLook][] = [
  [/activity\/calendar_title/, 'calendar', '当日活动', { width: 300, height: 60, letter: 32 }],
  [/my\/activity\/material/, 'shopping-bags', '去会场 赚更多', { width: 750, height: 400 }],
  [/cloud-bill\/add-tips/, 'mobile-phone speech-balloon', '把群保存到通讯录 再同步过来', { height: 260, hue: 150 }],
  [/shopping_card_1/, 'magnifying-glass-tilted-left', '搜辣条', { width: 702, height: 294, hue: 340 }],
  [/shopping_card_2/, 'link', '发口令 得返利链接', { width: 702, height: 390, hue: 200 }],
  [
    /customize_[12]/,
    'busts-in-silhouette',
    '选择源头群',
    { width: 320, height: 430, hue: 150, letter: 36, isStacked: true },
  ],
  [
    /customize_[34]/,
    'bust-in-silhouette',
    '选择采集人',
    { width: 320, height: 430, hue: 200, letter: 36, isStacked: true },
  ],
  [/customize_[56]/, 'megaphone', '选择发单群', { width: 320, height: 430, hue: 340, letter: 36, isStacked: true }],
  [/customize_7/, 'check-mark-button', '开启发单', { width: 674, height: 440, hue: 150 }],
  [/customize_8/, 'gear', '自定义配置', { width: 674, height: 440, hue: 220 }],
  [/jd_takeout_logo/, 'motor-scooter', '京东外卖', { width: 260, height: 80, hue: 350, letter: 32 }],
  [/jd_poster_bg/, 'steaming-bowl motor-scooter', '京东外卖 百亿补贴天天领', { height: 900, hue: 350 }],
  [/goods\/poster_bg/, 'sparkles', '', { height: 800, hue: 350 }],
  [/my\/goods_hb_bg/, '', '', { width: 506, height: 900, hue: 345 }],
  [/jd_takeout/, 'steaming-bowl motor-scooter', '京东外卖 百亿补贴天天领', { hue: 350 }],
  [/jd_activity_1/, 'bento-box', '限时补贴15%', { height: 500, hue: 350 }],
  [/jd_activity_2/, 'money-bag', '外卖百亿补贴', { height: 500, hue: 10 }],
  [/jd_activity_3/, 'hamburger', '最高立减10元', { height: 500, hue: 20 }],
  [/jd_activity_4/, 'alarm-clock', '每晚8点抢餐补', { height: 500, hue: 330 }],
  [/mt_group_buy|mt_takeout/, 'takeout-box steaming-bowl', '美团外卖 天天领红包', { hue: 42 }],
  [/card_coupon_2/, 'takeout-box red-envelope', '外卖到家 先领券再下单', { hue: 42 }],
  [/elm_hb/, 'bubble-tea red-envelope', '淘宝闪购 天天领红包', { height: 560, hue: 20 }],
  [/mt_hotel_info/, 'bed', '先领券再订房 订单返佣金', { height: 200, hue: 42 }],
  [/mt_hotel/, 'hotel', '美团酒店 精选酒店低至1折', { hue: 42 }],
  [/fz_info/, 'ticket', '先领券再下单 返佣更多', { height: 200, hue: 24 }],
  [/fz_hot/, 'fire', '热门推荐', { height: 120, hue: 24, letter: 50 }],
  [/tc_title/, 'fire', '特惠好价', { height: 120, hue: 210, letter: 50 }],
  [/fz_banner/, 'airplane luggage', '飞猪旅行 机票酒店门票天天优惠', { hue: 24 }],
  [/tc_banner/, 'airplane beach-with-umbrella', '同程旅行 出发就有优惠', { hue: 210 }],
  [/dy_ms/, 'shopping-cart', '抖音电商 爆品低价秒杀', { hue: 340 }],
  [/dy\w+_step/, 'shopping-bags red-envelope', '分享口令给好友 下单后佣金到账', { height: 270, hue: 350 }],
  [/dy\w+_title/, 'fire', '热销好物', { width: 480, height: 110, hue: 20, letter: 46 }],
  [/commission_rank/, 'trophy', '限时高佣榜 爆款实时更新', { hue: 275 }],
  [/dycs/, 'shopping-cart red-apple', '抖音超市 送货上门', { hue: 110 }],
  [/dy1yg/, 'coin', '限时1元购', { hue: 350 }],
  [/dyczg/, 'thumbs-up', '超值购 大牌全网低价', { hue: 355 }],
  [/tmgj/, 'globe-showing-asia-australia', '国际福利社 时尚大牌3折起', { hue: 262 }],
  [/pdd\/banner_/, 'shopping-bags', '拼多多好货 天天低价', { hue: 355 }],
  [/jd\/banner_/, 'shopping-cart', '京东好物 爆款等你来购', { hue: 0 }],
  [/pzzq/, 'money-bag', '膨胀专区 返利更多', { hue: 345 }],
  [/zmrs\/step/, 'airplane shopping-bags', '分享链接得佣金 好友下单后自动到账', { height: 270, hue: 30 }],
  [/zmrs\/hot_title/, 'fire', '热销好物', { width: 480, height: 110, hue: 20, letter: 46 }],
  [/zmrs/, 'airplane lipstick', '大牌免税一站购', { hue: 30 }],
  [/flqd/, 'clipboard', '福利清单', { hue: 130 }],
  [/calculate-tax/, 'abacus', '个税计算器 算一算要缴多少税', { height: 240, hue: 210 }],
  [/lj-tb/, '', '', { height: 400, hue: 18 }],
  [/li-jd/, '', '', { height: 400, hue: 355 }],
  [/lj-vip/, '', '', { height: 400, hue: 335 }],
  [/gift-flow/, 'red-envelope shopping-bags', '礼金怎么发 选商品，定金额，生成后分享', { height: 300, hue: 345 }],
  [/lj-step/, 'red-envelope shopping-bags', '礼金怎么用 跟着图做就会', { height: 700, hue: 345 }],
  [/pyby/, 'delivery-truck', '偏远包邮', { hue: 160 }],
  [/by_banner/, 'package', '9.9包邮 好物低至1元起', { hue: 45 }],
  [/jhs/, 'fire', '聚划算 爆款精选', { hue: 262 }],
  [/fqb/, 'trophy', '疯抢榜 天天抢不停', { hue: 0, hasArrow: true }],
  [/qdhb_search/, 'magnifying-glass-tilted-left', '打开手机淘宝 粘贴标题搜索', { height: 560, hue: 20 }],
  [/qdhb_step_3/, 'magnifying-glass-tilted-left', '粘贴标题 搜索下单', { height: 900, hue: 20 }],
  [/qdhb_step/, 'red-envelope', '跟着图做', { width: 400, height: 640, hue: 350, letter: 48, isStacked: true }],
  [/qdhb/, 'red-envelope', '签到红包', { hue: 350, hasArrow: true }],
  [/pc-conlink-bg-1/, 'laptop', '电脑上也能转链 批量处理更快', { height: 500, hue: 345 }],
  [/pc-conlink-bg-2/, 'globe-with-meridians', '打开转链网址 用手机号登录', { height: 500, hue: 20 }],
  [/pc-conlink-bg-3/, 'link', '粘贴商品链接 一键换成自己的', { height: 500, hue: 330 }],
  [/convert-link\/step_1/, 'shopping-bags', '第1步 在购物软件里复制链接', { height: 260, hue: 20 }],
  [/convert-link\/step_2/, 'clipboard', '第2步 回到栗舟粘贴', { height: 260, hue: 210 }],
  [/convert-link\/step_3/, 'link', '第3步 换成自己的推广链接', { height: 260, hue: 345 }],
  [/convert-link\/step_4/, 'speech-balloon', '第4步 一键复制，分享给好友', { height: 260, hue: 130 }],
  [/tbzb/, 'video-camera', '直播专享优惠', { hue: 355 }],
  [/xy\//, 'recycling-symbol', '闲鱼精选好货', { hue: 48, hasArrow: true }],
  [/cjbt_bg/, 'money-bag', '', { height: 900, hue: 25 }],
  [/cjbt/, 'money-bag', '超级补贴', { hue: 25 }],
  [/xr\/banner/, 'wrapped-gift coin', '新人0元购 首单平台来买单', { height: 500, hue: 355 }],
  [/xr\/step/, 'shopping-bags', '先付款下单 确认收货后返还', { height: 220, hue: 20 }],
  [/express_delivery_bg/, 'package delivery-truck', '特惠快递 寄件专享4折起', { width: 750, height: 1700, hue: 20 }],
  [/express/, 'package delivery-truck', '寄件 专享4折起', { hue: 20 }],
  [/no-commission-title2/, 'sparkles', '同款推荐', { width: 600, height: 110, hue: 345 }],
  [/no-commission-title/, 'shopping-bags', '没有返佣 看看同款', { width: 600, height: 200, hue: 345 }],
  [/no-commission/, 'sparkles', '0佣超补专区', { height: 160, hue: 345 }],
  [/find_order_step/, 'clipboard', '打开订单详情 复制订单编号', { height: 500, hue: 20 }],
  [/card_invite_btn/, 'handshake', '立即邀请好友', { width: 600, height: 110, hue: 345, letter: 44 }],
  [/user_acquisition_bg/, '', '', { width: 750, height: 900, hue: 350 }],
  [/balance-bg/, 'money-bag', '现金红包', { width: 340, height: 72, hue: 350, letter: 42 }],
  [/hb_detail/, '', '邀请明细', { width: 170, height: 64, hue: 30, letter: 32 }],
  [/customer-service/, 'speech-balloon', '一对一咨询 有问题，找得到人', { height: 500, hue: 345 }],
  // The headline is between the page's bar and its contents, with or without a status bar. The page shows
  // another picture on its right.
  [/help\/bg/, '', ' 帮助中心', { height: 460, hue: 345, letter: 78 }],
  [
    /store\/poster_bg/,
    'shopping-bags wrapped-gift',
    '我的个人店铺 先领券，再下单',
    { width: 750, height: 1334, hue: 345, letter: 64 },
  ],
  [/store\/btn_share/, 'shopping-bags', '分享我的店铺', { width: 520, height: 120, hue: 345, letter: 46 }],
]
const emptyListIcons: [RegExp, string][] = [
  [/order/, 'package'],
  [/detail|goods/, 'shopping-bags'],
  [/activity/, 'confetti-ball'],
  [/withdraw/, 'money-bag'],
  [/search/, 'magnifying-glass-tilted-left'],
]
const iconsByName: [RegExp, string][] = [
  [/help\/service/, 'robot'],
  [/xlsx/, 'bar-chart'],
  [/order_status_1/, 'delivery-truck'],
  [/order_status_2/, 'package'],
  [/order_status_3/, 'money-bag'],
  [/order_status_4/, 'cross-mark'],
  [/order_status_5/, 'shield'],
  [/hot/, 'fire'],
  [/success/, 'party-popper'],
  [/share/, 'megaphone'],
  [/vip|level|tips/, 'crown'],
  [/wx|wechat/, 'speech-balloon'],
  [/card/, 'credit-card'],
  [/invite|user/, 'handshake'],
  [/material|tutorial|step/, 'open-book'],
  [/lj|gift|hb/, 'red-envelope'],
]
const firstMatch = (table: [RegExp, string][], name: string, otherwise: string) =>
  table.find(([part]) => part.test(name))?.[1] ?? otherwise

/** A picture for a user's level: the badge after the name, or the strip below it. */
const levelPicture = (kind: string, level: string): string =>
  kind === 'level'
    ? draw({
        width: 96,
        height: 48,
        ground: '<rect width="96" height="48" rx="24" fill="#e0a23c"/>',
        texts: [{ text: `V${level}`, x: 48, y: 35, size: 30, anchor: 'middle' }],
      })
    : draw({
        width: 702,
        height: 84,
        hue: 34,
        light: [91, 80],
        motifs: [{ icon: 'crown', x: 50, y: 42, size: 46 }],
        texts: [{ text: `V${level}会员 专属权益`, x: 88, y: 52, size: 28, color: '#7a4a12' }],
      })

/** The hues behind the header of an order: earned, on its way, lost. */
const orderHues: Record<string, number> = { 1: 150, 2: 205, 3: 350 }

const orderBackground = (hue = 0): string =>
  draw({
    width: 750,
    height: 656,
    ground: `<linearGradient id="fade" x2="0" y2="1"><stop stop-color="hsl(${hue} 80% 84%)"/><stop offset="1" stop-color="#f8f8f8"/></linearGradient><rect width="100%" height="100%" fill="url(#fade)"/>`,
  })

const servicePicture = (name: string): string => {
  const [, orderState] = /order_bg_(\d)/.exec(name) ?? []
  if (orderState) return orderBackground(orderHues[orderState])
  const [, kind, level] = /vip-icon\/(level|tips)-(\d)/.exec(name.replace(/vip_(\d)_new/, 'vip-icon/level-$1')) ?? []
  if (kind && level) return levelPicture(kind, level)
  const [, vipIcon, vipBar] = /my\/vip\/(?:(\w+_icon_\d+)|\w+?_(navbar_)?title)/.exec(name) ?? []
  if (vipIcon) return tile(motifOfRight(vipIcon))
  if (/my\/vip\/\w+title/.test(name)) return vipTitle(vipBar ? '权益中心' : '升级会员 享更多权益')
  if (/qrcode/.test(name)) return renderSVG(`https://h5.example.com/${name}`, { border: 2 })
  if (/nodata/.test(name)) {
    return draw({
      width: 400,
      height: 320,
      ground: `<circle cx="200" cy="160" r="120" fill="#f3f0f2"/>${shadow(200, 262, 190)}`,
      motifs: [{ icon: firstMatch(emptyListIcons, name, 'card-file-box'), x: 200, y: 165, size: 150, opacity: 0.75 }],
    })
  }
  const [, lesson] = /images\/college\/(\w+)/.exec(name) ?? []
  if (lesson) {
    const [motif, text] = collegePicture(lesson)
    return banner([motif], text, / 第.课$/.test(text) ? { width: 480, height: 320 } : { height: 560 })
  }
  const [, guide] = /mid-page\/tutorial\/(.+)\.png/.exec(name) ?? []
  if (guide) return banner(['mobile-phone'], tutorialPicture(guide), { height: guide === 'topi' ? 420 : 560 })
  const [, storeKind, place] = /my\/store\/(icon|img)_(\d+)/.exec(name) ?? []
  if (storeKind === 'icon')
    return tile(['mobile-phone', 'shopping-bags', 'money-bag', 'coin', 'megaphone'][Number(place) - 1] ?? 'chestnut')
  if (storeKind) return banner(['mobile-phone'], guidePictures[Number(place) - 1] ?? '', { height: 560, letter: 64 })
  const [, invitation] = /my\/invite\/banner_(\d+)/.exec(name) ?? []
  if (invitation) return banner(...invitationPicture(Number(invitation)), { width: 750, height: 1334 })
  const match = known.find(([part]) => part.test(name))
  if (match) return banner(match[1].split(' ').filter(Boolean), match[2] ?? '', match[3])
  const icon = firstMatch(iconsByName, name, 'chestnut')
  return /banner|bg|poster/.test(name) ? banner([icon], '', { height: 500, hue: 345 }) : tile(icon)
}

export const pictures = new Hono()
  .get('/sample/picture/:name{[a-z0-9-]+\\.svg}', (c) => {
    const [, icon = '', place = '', view = '0'] = /^(.+?)-(\d+)(?:-(\d))?\.svg$/.exec(c.req.param('name')) ?? []
    return svg(c, goodsPicture(icon, place, Number(view)))
  })
  .get('/sample/detail/:name{[a-z0-9-]+\\.svg}', (c) => {
    const [, icon = '', place = '', part = '0'] = /^(.+?)-(\d+)-(\d)\.svg$/.exec(c.req.param('name')) ?? []
    return svg(c, detailPicture(icon, place, Number(part)))
  })
  // Several icons are joined by "+": /sample/banner/airplane+luggage.svg?text=出发吧 机票天天优惠
  .get('/sample/banner/:name{[a-z0-9+-]+\\.svg}', (c) => {
    const { text = '', height, link, hue, motifsAt, isStacked } = c.req.query()
    const look = {
      height: Number(height) || 360,
      link: link && new URL(link, c.req.url).href,
      hue: hue ? Number(hue) : undefined,
      motifsAt: motifsAt ? Number(motifsAt) : undefined,
      isStacked: Boolean(isStacked),
    }
    return svg(c, banner(c.req.param('name').replace('.svg', '').split('+'), text, look))
  })
  .get('/sample/square/:name{[a-z0-9-]+\\.svg}', (c) =>
    svg(c, square(c.req.param('name').replace('.svg', ''), c.req.query('text') ?? '')),
  )
  .get('/sample/icon/:name{[a-z0-9-]+\\.svg}', (c) => svg(c, tile(c.req.param('name').replace('.svg', ''))))
  .get('/sample/avatar/:name', (c) => svg(c, avatar(c.req.param('name'))))
  // "?link=" is the address in the QR code.
  .get('/sample/qrcode/:name', (c) =>
    svg(c, renderSVG(new URL(c.req.query('link') ?? `/sample/${c.req.param('name')}`, c.req.url).href, { border: 2 })),
  )
  .get('/app/images/*', (c) => svg(c, servicePicture(c.req.path)))
  .get('/wx/images/*', (c) => svg(c, servicePicture(c.req.path)))
