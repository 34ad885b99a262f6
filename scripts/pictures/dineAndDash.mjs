import { badge } from './draw/platforms.mjs'
import { ACCENT, at, box, fade, glyph, picture, RED, words } from './draw/shapes.mjs'

const food = (name, x, y, size, turn = 0) => at(x, y, glyph(`emoji:${name}`, size), { turn })
/** These draw parts of a sample review: lines of text and stars. */
const line = (x, y, width) => at(x, y, box(width, 14, 7, '#EAD9D2'))
const star = (n) => at(300 + n * 44, 168, glyph('tabler:star-filled', 38, '#FFB020'))

export default {
  '/static/images/life/tbsg.png': badge('taobaoFlash'),
  '/static/images/life/grid_2.png': badge('meituan'),
  '/static/images/life/bwc_go_btn.png': picture(
    272,
    128,
    box(272, 128, 64, fade('#FF7A4D', RED, 'right')),
    words('抢名额', 136, 64, 52),
  ),
  // The header of the programme's page. The filters cover its lower edge.
  '/static/images/life/dad_1.png': picture(
    1125,
    750,
    box(1125, 750, 0, fade('#FF5A3C', '#FFA24D', 'down')),
    `<circle cx="930" cy="470" r="300" fill="#fff" opacity=".13"/><circle cx="120" cy="120" r="180" fill="#fff" opacity=".08"/>`,
    words('霸王餐', 222, 530, 108),
    words('外卖下单 餐费返还', 262, 630, 42, '#FFF1DE'),
    food('steaming-bowl', 620, 450, 230, -6),
    food('bubble-tea', 880, 440, 190, 8),
  ),
  // The background of a plan and of a sign-up.
  '/static/images/life/dad_2.png': picture(
    750,
    520,
    box(750, 520, 0, fade('#FFC3AE', '#FFEDE4', 'down')),
    `<circle cx="640" cy="90" r="190" fill="#fff" opacity=".25"/><circle cx="70" cy="300" r="130" fill="#fff" opacity=".2"/>`,
  ),
  // Shows how to review a meal.
  '/static/images/life/dad_3.png': picture(
    1050,
    360,
    box(1050, 360, 0, '#FFF3EC'),
    words('怎样评价才能返现', 525, 62, 44, '#8A3B1E'),
    at(60, 120, box(200, 200, 24, '#FFD9C7')),
    food('bento-box', 90, 150, 140),
    ...[0, 1, 2, 3, 4].map(star),
    line(302, 236, 230),
    line(302, 270, 180),
    at(600, 128, glyph('tabler:camera', 64, ACCENT)),
    words('上传餐品实拍图', 840, 160, 36, '#5A4A44'),
    at(600, 232, glyph('tabler:message-2', 64, ACCENT)),
    words('文字不少于15字', 840, 264, 36, '#5A4A44'),
  ),
  // Shows which kind of red packet makes the user lose the refund.
  '/static/images/life/reds.png': picture(
    960,
    360,
    box(960, 360, 32, '#FFF3EC'),
    ...['店铺红包', '平台红包', '叠红包'].flatMap((name, place) => [
      food('red-envelope', 90 + place * 290, 40, 200),
      words(name, 190 + place * 290, 290, 40, place < 2 ? '#5A4A44' : RED),
    ]),
    at(830, 30, glyph('tabler:circle-x-filled', 80, RED)),
    at(250, 30, glyph('tabler:circle-check-filled', 80, '#1FBF6B')),
    at(540, 30, glyph('tabler:circle-check-filled', 80, '#1FBF6B')),
  ),
}
