import { ACCENT, at, box, fade, glyph, INK, icon, PINK, picture, words } from './draw/shapes.mjs'

const star = '<path d="M24 0C26 16 32 22 48 24C32 26 26 32 24 48C22 32 16 26 0 24C16 22 22 16 24 0Z" fill="#FFB21F"/>'
const smallStar = at(0, 0, star.replace('#FFB21F', PINK), { scale: 0.5 })

/** A picture for the whole screen: an emblem, a benefit of the app, and a sentence about it. */
const slide = (emblem, title, text, from, to) =>
  picture(
    750,
    1624,
    box(750, 1624, 0, fade(from, to, 'down')),
    at(215, 430, glyph(emblem, 320)),
    words(title, 375, 900, 60, INK),
    words(text, 375, 990, 32, '#7a7f8a'),
    at(225, 1330, box(300, 92, 46, ACCENT)),
    words('点击继续', 375, 1376, 34),
  )

/** One step on the way to a rebate: an icon and its text, starting at `x`. */
const step = (x, name, text) =>
  at(x, 0, at(0, 18, glyph(`tabler:${name}`, 48, PINK)) + words(text, 62 + 17 * text.length, 42, 34, PINK))
const next = (x) => at(x, 24, glyph('tabler:chevron-right', 36, PINK))

export default {
  '/static/images/home/arrow.png': icon('tabler:chevron-right', PINK, { size: 72, stroke: 3 }),
  // Shown above the icons on the home page.
  '/static/images/home/tips.png': picture(
    1065,
    84,
    box(1065, 84, 0, fade('#FFE3EC', '#FFF4F8', 'right')),
    step(92, 'ticket', '先领优惠券'),
    next(352),
    step(416, 'shopping-cart', '再去平台下单'),
    next(710),
    step(774, 'coin-yuan', '返利到账'),
  ),
  // Shown to the left and right of a heading.
  '/static/images/home/star_1.png': picture(72, 60, at(24, 10, star), at(0, 2, smallStar)),
  '/static/images/home/star_2.png': picture(72, 60, at(0, 10, star), at(48, 2, smallStar)),
  '/static/images/home/splash-screen-1.png': slide(
    'emoji:wrapped-gift',
    '先领券，再下单',
    '各大平台的隐藏优惠券，一搜就有',
    '#FFF0F5',
    '#FFFFFF',
  ),
  '/static/images/home/splash-screen-2.png': slide(
    'emoji:money-bag',
    '买完还有返利',
    '每一单都看得见能省多少',
    '#FFF6E6',
    '#FFFFFF',
  ),
  '/static/images/home/splash-screen-3.png': slide(
    'emoji:handshake',
    '分享好物一起赚',
    '好友下单，你也有佣金',
    '#F0F4FF',
    '#FFFFFF',
  ),
  // For the first three places in a ranking of people.
  ...Object.fromEntries(
    ['1st', '2nd', '3rd'].map((place, index) => [
      `/static/images/home/medal_${index + 1}.png`,
      picture(120, 120, glyph(`emoji:${place}-place-medal`, 120)),
    ]),
  ),
  '/static/images/home/hot.png': picture(
    240,
    60,
    at(0, 2, glyph('emoji:fire', 56)),
    words('热销好货', 152, 30, 42, INK),
  ),
  '/static/images/home/bb_title.png': picture(
    120,
    54,
    box(120, 54, 14, fade('#FF7BA5', ACCENT)),
    words('播报', 60, 27, 32),
  ),
  '/static/images/home/bb_bg.png': picture(240, 108, box(240, 108, 24, fade('#FFE3EC', '#FFFFFF', 'right'))),
}
