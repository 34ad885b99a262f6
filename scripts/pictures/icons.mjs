import { ACCENT, at, disc, GREEN, glyph, INK, icon, picture, RED, roundIcon } from './draw/shapes.mjs'

export default {
  '/static/images/icon/checked_2.png': icon('tabler:circle-check-filled', ACCENT),
  '/static/images/icon/delete_2.png': icon('tabler:trash', '#999999'),
  '/static/images/icon/search_4.png': icon('tabler:search', '#999999'),
  '/static/images/icon/search_5.png': icon('tabler:search', '#FFFFFF'),
  '/static/images/icon/share_2.png': icon('tabler:share-3', ACCENT),
  // On the corner of an icon that can be taken out, or in.
  '/static/images/icon/remove.png': roundIcon('tabler:minus', RED, { size: 72, stroke: 3 }),
  '/static/images/icon/add_2.png': roundIcon('tabler:plus', ACCENT, { size: 72, stroke: 3 }),
  // The whole back-to-top button, with its soft shadow.
  '/static/images/icon/top_1.png': picture(
    132,
    132,
    ...[66, 64, 62].map((radius) => `<circle cx="66" cy="66" r="${radius}" fill="#1B2540" opacity=".04"/>`),
    at(6, 5, disc(120, '#fff')),
    at(36, 34, glyph('tabler:arrow-bar-to-up', 60, INK, { stroke: 1.8 })),
  ),
  '/static/images/icon/top_2.png': roundIcon('tabler:arrow-up', ACCENT, { size: 132, stroke: 2 }),

  // Link conversion: its states, its counts, and its toasts, which are dark.
  '/static/images/icon/zl_1.png': icon('tabler:clock-filled', '#FFA51F'),
  '/static/images/icon/zl_2.png': icon('tabler:circle-check-filled', GREEN),
  '/static/images/icon/zl_3.png': icon('tabler:circle-x-filled', RED),
  '/static/images/icon/success.png': icon('tabler:circle-check-filled', GREEN),
  '/static/images/icon/fail.png': icon('tabler:circle-x-filled', RED),
  '/static/images/icon/zl_s.png': icon('tabler:circle-check', '#FFFFFF', { size: 120, stroke: 1.6 }),
  '/static/images/icon/zl_f.png': icon('tabler:circle-x', '#FFFFFF', { size: 120, stroke: 1.6 }),
}
