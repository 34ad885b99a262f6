import { ACCENT, at, box, disc, fade, GREEN, glyph, picture, RED, words } from './draw/shapes.mjs'

/** The title of a channel's home page, in its coloured bar. */
const barTitle = (text, color = '#fff') => picture(66 * text.length, 66, words(text, 33 * text.length, 33, 54, color))
const panelTitle = (text, color) => picture(46 * text.length, 54, words(text, 23 * text.length, 27, 42, color))
const number = (text) => picture(60, 60, disc(60, fade('#FF7BA5', ACCENT, 'down')), words(text, 30, 30, 38))

/** The button at the end of a row of goods. */
const rowButton = (text, fill) =>
  picture(
    72 + 36 * text.length,
    78,
    box(72 + 36 * text.length, 78, 39, fill),
    words(text, 36 + 18 * text.length, 39, 36),
  )
/** The button that floats over a channel's page. */
const shareButton = (text, fill) =>
  picture(600, 168, box(600, 168, 84, fill), at(96, 42, glyph('tabler:share-3', 84, '#fff')), words(text, 372, 84, 64))

export default {
  '/static/images/platform/tb/navbar_title.png': barTitle('淘宝×天猫'),
  '/static/images/platform/pdd/navbar_title.png': barTitle('拼多多'),
  '/static/images/platform/jd/navbar_title.png': barTitle('京东'),
  '/static/images/platform/sn/navbar_title.png': barTitle('苏宁易购'),
  '/static/images/platform/ks/navbar_title.png': barTitle('快手'),
  '/static/images/platform/dy/navbar_title.png': barTitle('抖音'),
  '/static/images/platform/tb/number_1.png': number('1'),
  '/static/images/platform/tb/number_2.png': number('2'),
  '/static/images/platform/tb/number_3.png': number('3'),
  '/static/images/platform/tb/title_time.png': panelTitle('限时抢购', '#FF2D35'),
  '/static/images/platform/tb/title_hot.png': panelTitle('热销榜单', '#FF7A1A'),
  '/static/images/platform/tb/xsqg_title.png': barTitle('限时抢购'),
  '/static/images/platform/tb/hot.png': picture(84, 84, glyph('emoji:fire', 84)),
  '/static/images/platform/tb/packet.png': picture(84, 84, glyph('emoji:red-envelope', 84)),
  '/static/images/platform/tb/buy_btn.png': rowButton('去抢购', fade('#FF7BA5', ACCENT, 'right')),
  '/static/images/platform/tb/start_btn.png': rowButton('即将开抢', fade('#3FD08A', GREEN, 'right')),
  '/static/images/platform/tb/tmgj_share_btn.png': shareButton('分享福利社', fade('#FF8AE2', '#8B3DFF', 'right')),
  '/static/images/platform/tb/tbzb_share_btn.png': shareButton('分享直播间', fade('#FF8A3D', RED, 'right')),
  '/static/images/platform/dy/share_btn.png': shareButton('分享直播间', fade('#FF7BA5', RED, 'right')),
  '/static/images/tiktok/fxhc.png': shareButton('分享高佣榜', fade('#B45CFF', '#FF3B79', 'right')),
  '/static/images/platform/tb/bybt_title.png': picture(
    1125,
    360,
    box(1125, 360, 0, fade('#FF4B4B', '#FF8A3D', 'right')),
    words('百亿补贴', 390, 140, 120),
    words('大牌正品 点我领补贴', 390, 258, 48),
    at(800, 60, glyph('emoji:money-bag', 240)),
  ),
}
