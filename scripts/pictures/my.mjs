import { ACCENT, at, GREEN, glyph, INK, icon, PALE, picture, roundIcon } from './draw/shapes.mjs'

export default {
  '/static/images/icon/setting.png': icon('tabler:settings', INK, { stroke: 1.8 }),
  '/static/images/icon/wx.png': roundIcon('tabler:brand-wechat', GREEN, { size: 180 }),
  '/static/images/icon/calendar_3.png': icon('tabler:calendar-month', ACCENT),
  '/static/images/my/set/zfb.png': roundIcon('tabler:brand-alipay', '#1677FF', { size: 144 }),
  '/static/images/my/set/yhk.png': roundIcon('tabler:credit-card', '#F5A623', { size: 144 }),
  '/static/images/my/piggy-bank.png': icon('tabler:pig-money', ACCENT),
  '/static/images/my/notice-tips-close.png': picture(64, 64, at(8, 8, glyph('tabler:x', 48, PALE))),
}
