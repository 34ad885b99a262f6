import { rimmedBadge } from './draw/platforms.mjs'
import { ACCENT, at, box, fade, glyph, INK, picture, words } from './draw/shapes.mjs'

// The app draws these from the tenth to the first, each on top of the one before.
const supported = ['tmall', 'meituan', 'suning', 'kaola', 'kuaishou', 'douyin', 'vipshop', 'pinduoduo', 'jd', 'taobao']

const heading = (text) =>
  picture(
    600,
    96,
    at(300 - text.length * 24 - 8, 56, box(text.length * 48 + 16, 20, 10, fade('#FFB3CB', '#FFE3EC', 'right'))),
    words(text, 300, 46, 48, INK),
    at(300 - text.length * 24 - 72, 24, glyph('tabler:sparkles-filled', 44, ACCENT)),
    at(300 + text.length * 24 + 28, 24, glyph('tabler:sparkles-filled', 44, ACCENT)),
  )

export default {
  ...Object.fromEntries(
    supported.map((name, index) => [`/static/images/convert-link/cl-platform-${index + 1}.png`, rimmedBadge(name)]),
  ),
  '/static/images/convert-link/zl_cg.png': heading('转链成功商品'),
  '/static/images/convert-link/zl_hc.png': heading('转链成功会场'),
  '/static/images/convert-link/zl_jc.png': heading('转链教程'),
  // The cards that show this have no action, so its text describes a state instead of inviting a tap.
  '/static/images/convert-link/active-item-btn.png': picture(
    216,
    78,
    box(216, 78, 39, fade('#FF7BA5', ACCENT, 'right')),
    at(28, 19, glyph('tabler:check', 40, '#fff', { stroke: 3 })),
    words('已转链', 126, 39, 36),
  ),
}
