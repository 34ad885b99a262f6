import { ACCENT, at, box, disc, fade, glyph, INK, icon, PINK, picture, roundIcon, words } from './draw/shapes.mjs'

/** The heading of a list of popular searches or activities. */
const heading = (emblem, text) =>
  picture(66 + 46 * text.length, 60, at(0, 2, glyph(emblem, 56)), words(text, 66 + 23 * text.length, 30, 42, INK))
const medal = (place, from, to) => picture(60, 60, disc(60, fade(from, to, 'down')), words(place, 30, 30, 38))

/** One step of a search: its number and its text, starting at `x`. */
const step = (x, place, text) =>
  at(x, 0, at(0, 46, disc(52, ACCENT)) + words(place, 26, 72, 34) + words(text, 66 + 18 * text.length, 72, 36, INK))
const next = (x) => at(x, 48, glyph('tabler:chevron-right', 48, PINK))

export default {
  '/static/images/home/search_steps.png': picture(
    1065,
    144,
    box(1065, 144, 24, fade('#FFE3EC', '#FFF6F9', 'right')),
    step(72, '1', '复制商品标题'),
    next(374),
    step(442, '2', '搜索隐藏券'),
    next(714),
    step(782, '3', '领券下单'),
  ),
  '/static/images/home/r_hot.png': heading('emoji:fire', '热门活动'),
  '/static/images/home/r_top.png': heading('emoji:trophy', '热搜榜'),
  '/static/images/home/r_tm.png': heading('emoji:shopping-bags', '天猫热搜'),
  '/static/images/home/r_1.png': medal('1', '#FFD257', '#FF9D1F'),
  '/static/images/home/r_2.png': medal('2', '#C9D3E2', '#8FA0B8'),
  '/static/images/home/r_3.png': medal('3', '#F0B58A', '#C77B45'),
  '/static/images/home/r_share.png': roundIcon('tabler:share-3', fade('#FF7BA5', ACCENT, 'down')),
  '/static/images/home/r_share2.png': roundIcon('tabler:share-3', fade('#FF8A7A', '#FF2D35', 'down')),
  '/static/images/icon/refresh_2.png': icon('tabler:refresh', '#999999'),
}
