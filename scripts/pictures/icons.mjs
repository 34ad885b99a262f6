import { ACCENT, at, disc, GREEN, glyph, INK, icon, picture, RED, roundIcon } from './draw/shapes.mjs'

export default {
  '/static/images/icon/checked_2.png': icon('tabler:circle-check-filled', ACCENT),
  '/static/images/icon/delete_2.png': icon('tabler:trash', '#999999'),
  '/static/images/icon/search_4.png': icon('tabler:search', '#999999'),
  '/static/images/icon/search_5.png': icon('tabler:search', '#FFFFFF'),
  '/static/images/icon/share_2.png': icon('tabler:share-3', ACCENT),
  // Shown on the corner of an icon that the user can remove or add.
  '/static/images/icon/remove.png': roundIcon('tabler:minus', RED, { size: 72, stroke: 3 }),
  '/static/images/icon/add_2.png': roundIcon('tabler:plus', ACCENT, { size: 72, stroke: 3 }),
  // The complete back-to-top button, including its soft shadow.
  '/static/images/icon/top_1.png': picture(
    132,
    132,
    ...[66, 64, 62].map((radius) => `<circle cx="66" cy="66" r="${radius}" fill="#1B2540" opacity=".04"/>`),
    at(6, 5, disc(120, '#fff')),
    at(36, 34, glyph('tabler:arrow-bar-to-up', 60, INK, { stroke: 1.8 })),
  ),
  '/static/images/icon/top_2.png': roundIcon('tabler:arrow-up', ACCENT, { size: 132, stroke: 2 }),

  // For the conversion of links: the states, the counts, and the toasts, which are dark.
  '/static/images/icon/zl_1.png': icon('tabler:clock-filled', '#FFA51F'),
  '/static/images/icon/zl_2.png': icon('tabler:circle-check-filled', GREEN),
  '/static/images/icon/zl_3.png': icon('tabler:circle-x-filled', RED),
  '/static/images/icon/success.png': icon('tabler:circle-check-filled', GREEN),
  '/static/images/icon/fail.png': icon('tabler:circle-x-filled', RED),
  '/static/images/icon/zl_s.png': icon('tabler:circle-check', '#FFFFFF', { size: 120, stroke: 1.6 }),
  '/static/images/icon/zl_f.png': icon('tabler:circle-x', '#FFFFFF', { size: 120, stroke: 1.6 }),
}
