import { ACCENT, at, box, disc, fade, GREEN, glyph, icon, PALE, picture, RED, words } from './draw/shapes.mjs'

/** A document, 240 by 152. `parts` show which document and which side it is. */
const card = (...parts) => picture(264, 176, at(12, 12, box(240, 152, 16, '#FFEFF5') + parts.join('')))
const lines = (x, ...widths) => widths.map((width, n) => at(x, 42 + n * 26, box(width, 12, 6, '#F9C3D5'))).join('')

const review = (name, color) => icon(name, color, { size: 168, stroke: 1.6 })

const field = (y, name) =>
  at(48, y, box(504, 84, 16, '#fff') + at(190, 30, box(280, 24, 12, PALE))) + words(name, 110, y + 42, 26, '#888')

export default {
  '/static/images/my/set/upload_yyzz.png': card(
    at(26, 34, glyph('tabler:certificate', 84, ACCENT, { stroke: 1.6 })),
    lines(128, 84, 84, 52),
  ),
  '/static/images/my/set/upload_sfz_rn.png': card(
    lines(24, 84, 84, 56),
    at(132, 32, glyph('tabler:user-filled', 88, ACCENT)),
  ),
  '/static/images/my/set/upload_sfz_gh.png': card(
    at(22, 40, glyph('tabler:shield-filled', 72, ACCENT)),
    lines(112, 104, 104, 64),
  ),

  '/static/images/my/set/review_0.png': review('tabler:hourglass-high', '#0084FF'),
  '/static/images/my/set/review_1.png': review('tabler:circle-check', GREEN),
  '/static/images/my/set/review_2.png': review('tabler:circle-x', RED),

  // Shows where the payment app displays the name and the account that the user has to type. It contains no name,
  // because users would take that for the payee's.
  '/static/images/my/zfb-help.png': picture(
    600,
    340,
    box(600, 340, 0, fade('#E3F0FF', '#C9E1FF', 'down')),
    at(252, 24, disc(96, '#fff') + at(20, 20, glyph('tabler:user-filled', 56, PALE))),
    field(140, '姓名'),
    field(236, '账号'),
  ),
}
