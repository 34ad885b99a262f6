import { at, GREEN, glyph, INK, icon, PALE, picture, roundIcon } from './draw/shapes.mjs'

export default {
  '/static/images/icon/setting.png': icon('tabler:settings', INK, { stroke: 1.8 }),
  '/static/images/icon/wx.png': roundIcon('tabler:brand-wechat', GREEN, { size: 180 }),
  '/static/images/my/notice-tips-close.png': picture(64, 64, at(8, 8, glyph('tabler:x', 48, PALE))),
}
