import { cloud } from './draw/scenes.mjs'
import { at, fade, glyph, picture } from './draw/shapes.mjs'

const W = 840
const H = 420

export default {
  // The top of the update card. It fades into the white behind the card's text.
  '/static/images/updata/updata-bg.png': picture(
    W,
    H,
    `<path d="M0 ${H}V40A40 40 0 0 1 40 0H${W - 40}A40 40 0 0 1 ${W} 40V${H}Z" fill="${fade('#FF4F88', '#FFA9C4', 'down')}"/>`,
    ...[
      [90, 90],
      [210, 190],
      [650, 70],
      [760, 200],
      [560, 40],
      [130, 270],
    ].map(([x, y], index) =>
      at(x, y, glyph('tabler:sparkles-filled', index % 2 ? 28 : 40, '#FFFFFF'), { opacity: 0.6 }),
    ),
    at(330, 50, glyph('emoji:rocket', 220)),
    at(-40, 290, cloud('#FFD6E3'), { scale: 3 }),
    at(590, 280, cloud('#FFD6E3'), { scale: 3 }),
    ...[-60, 130, 330, 520, 680].map((x, index) => at(x, 320 + (index % 2) * 16, cloud(), { scale: 2.4 })),
  ),
}
