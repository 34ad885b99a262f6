import {
  ACCENT,
  at,
  box,
  fade,
  GREEN,
  glyph,
  INK,
  icon,
  PALE,
  PINK,
  picture,
  roundIcon,
  words,
} from './draw/shapes.mjs'

const HINT = '#999999'
const filter = (color) => icon('tabler:filter', color, { stroke: 1.8 })
const pill = (name, text, ground, color) =>
  picture(300, 96, box(300, 96, 48, ground), at(70, 24, glyph(name, 48, color)), words(text, 186, 48, 38, color))

export default {
  '/static/images/my/team/increase.png': icon('tabler:trending-up', ACCENT),
  '/static/images/my/team/explain.png': icon('tabler:vocabulary', ACCENT),

  '/static/images/icon/filter_1.png': filter(INK),
  '/static/images/icon/filter_2.png': filter(ACCENT),
  '/static/images/icon/date.png': icon('tabler:calendar-month', HINT),
  '/static/images/icon/code.png': icon('tabler:ticket', HINT),
  '/static/images/icon/copy_3.png': icon('tabler:copy', HINT),
  '/static/images/icon/phone.png': roundIcon('tabler:phone', '#4C8DFF'),
  '/static/images/icon/wechat.png': roundIcon('tabler:brand-wechat', GREEN),

  // For the mall that a promoter can share.
  '/static/images/icon/add.png': icon('tabler:plus', PALE),
  '/static/images/my/store/title_1.png': picture(
    270,
    72,
    at(6, 9, glyph('tabler:building-store', 54, ACCENT)),
    words('个人商城', 172, 36, 44, INK),
  ),
  '/static/images/my/store/btn_copy.png': pill('tabler:copy', '复制', fade(PINK, ACCENT, 'right'), '#FFFFFF'),
  '/static/images/my/store/btn_set.png': pill('tabler:settings', '设置', '#FFF0F5', ACCENT),
}
