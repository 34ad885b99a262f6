// Badges of the shopping platforms: a character on the platform's colour, without any part of its trademarks.
import { box, disc, fade, picture, words } from './shapes.mjs'

const DARK = '#2B2320'

/** The text, the two colours of its background, and the colour of the text if it isn't white. */
const platforms = {
  taobao: ['淘', '#FF7A1A', '#FF4B00'],
  tmall: ['猫', '#FF3355', '#E60033'],
  taobaoLive: ['播', '#FF4F8B', '#FF1F4B'],
  tmallGlobal: ['国际', '#6A2BE0', '#3B00A5'],
  jd: ['京', '#F0372B', '#D91A17'],
  pinduoduo: ['拼', '#F2493C', '#D9261C'],
  douyin: ['抖', '#33343C', '#111217'],
  vipshop: ['唯', '#FF3DA5', '#E5007F'],
  kuaishou: ['快', '#FF7033', '#FA3C00'],
  kaola: ['考', '#FF5A5F', '#F0202D'],
  suning: ['苏', '#FFD534', '#FFB800', DARK],
  taobaoFlash: ['闪', '#FFA51F', '#FF6A00'],
  meituan: ['美', '#FFE14D', '#FFC800', DARK],
  duomai: ['麦', '#F7B52C', '#E8890C'],
  didi: ['滴', '#FF9A62', '#FF6F2C'],
  huaxiaozhu: ['花', '#FF7FB0', '#F2387F'],
  fliggy: ['飞', '#FFE65C', '#FFCB05', DARK],
  dutyFree: ['免', '#DDB878', '#B98A41'],
  xianyu: ['闲', '#FFF04D', '#FFDA00', DARK],
  dining: ['餐', '#3DCB83', '#12A866'],
  cinema: ['影', '#7B6CFF', '#5443E8'],
  media: ['乐', '#3FA9FF', '#1C7CF2'],
  tongcheng: ['同', '#A066FF', '#7A33F0'],
  express: ['寄', '#FF8F4D', '#FF6420'],
}

function character(name, size) {
  const [text, _from, _to, color] = platforms[name]
  return words(text, size / 2, size / 2, (size * (text.length > 1 ? 0.8 : 0.66)) / text.length, color)
}

function ground(name) {
  const [_text, from, to] = platforms[name]
  return fade(from, to, 'down')
}

export function platformTint(name) {
  return platforms[name][1]
}

/** A badge with round corners, like an app's icon. It is used next to titles, in lists and on QR codes. */
export function badge(name, size = 120) {
  return picture(size, size, badgeParts(name, size))
}

export function badgeParts(name, size) {
  return box(size, size, size * 0.24, ground(name)) + character(name, size)
}

export function roundBadge(name, size = 144) {
  return picture(size, size, disc(size, ground(name)), character(name, size))
}

/** A round badge with a white rim, for badges that overlap. */
export function rimmedBadge(name, size = 96) {
  const rim = size * 0.05
  return picture(
    size,
    size,
    disc(size, '#fff'),
    `<g transform="translate(${rim} ${rim}) scale(0.9)">${disc(size, ground(name))}${character(name, size)}</g>`,
  )
}

/** A badge that fills its whole square. It is used on share cards, which other apps crop themselves. */
export function squareBadge(name, size = 200) {
  return picture(size, size, box(size, size, 0, ground(name)), character(name, size))
}
