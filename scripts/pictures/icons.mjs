import { ACCENT, at, disc, GREEN, glyph, INK, icon, picture, RED } from './draw/shapes.mjs'

export default {
  '/static/images/icon/checked_2.png': icon('tabler:circle-check-filled', ACCENT),
  // The whole back-to-top button, with its soft shadow.
  '/static/images/icon/top_1.png': picture(
    132,
    132,
    ...[66, 64, 62].map((radius) => `<circle cx="66" cy="66" r="${radius}" fill="#1B2540" opacity=".04"/>`),
    at(6, 5, disc(120, '#fff')),
    at(36, 34, glyph('tabler:arrow-bar-to-up', 60, INK, { stroke: 1.8 })),
  ),

  // Link conversion: its states, its counts, and its toasts, which are dark.
  '/static/images/icon/zl_1.png': icon('tabler:clock-filled', '#FFA51F'),
  '/static/images/icon/zl_2.png': icon('tabler:circle-check-filled', GREEN),
  '/static/images/icon/zl_3.png': icon('tabler:circle-x-filled', RED),
  '/static/images/icon/success.png': icon('tabler:circle-check-filled', GREEN),
  '/static/images/icon/fail.png': icon('tabler:circle-x-filled', RED),
  '/static/images/icon/zl_s.png': icon('tabler:circle-check', '#FFFFFF', { size: 120, stroke: 1.6 }),
  '/static/images/icon/zl_f.png': icon('tabler:circle-x', '#FFFFFF', { size: 120, stroke: 1.6 }),
}
