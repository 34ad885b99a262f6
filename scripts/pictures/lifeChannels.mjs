import { badge } from './draw/platforms.mjs'
import { ACCENT, at, box, fade, glyph, icon, picture, RED, words } from './draw/shapes.mjs'

/** A wide button with an icon before its text. */
const button = (name, text, from, to) =>
  picture(
    680,
    168,
    box(680, 168, 84, fade(from, to, 'right')),
    at(120, 46, glyph(name, 76, '#FFFFFF')),
    words(text, 400, 84, 60),
  )

// Its right end touches the edge of the page.
const noticeTag = picture(
  296,
  112,
  `<path d="M56 0H296V112H56A56 56 0 0 1 56 0Z" fill="#2B1B12" opacity=".55"/>`,
  words('注意事项', 168, 56, 48),
)

export default {
  '/static/images/life/mt_takeout_btn_tips.png': noticeTag,
  '/static/images/life/mt_takeout_btn_1.png': button('tabler:share-3', '分享红包', '#FF9A3D', '#FF6A00'),
  '/static/images/life/mt_takeout_btn_2.png': button('tabler:gift', '去领红包', '#FF5A6E', RED),
  '/static/images/life/elm_btn_1.png': button('tabler:photo', '分享海报', '#FF9A3D', '#FF6A00'),
  '/static/images/life/elm_btn_2.png': button('tabler:link', '复制链接', '#FF7BA5', ACCENT),
  // Logos of the companies that offer coupons for rides.
  '/static/images/life/dd_logo.png': badge('didi'),
  '/static/images/life/hxz_logo.png': badge('huaxiaozhu'),
  '/static/images/icon/store.png': icon('tabler:building-store', '#999999'),
}
