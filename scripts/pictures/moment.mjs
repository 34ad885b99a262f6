import { afloat, chestnut, cloud } from './draw/scenes.mjs'
import { ACCENT, at, disc, glyph, icon, PINK, picture } from './draw/shapes.mjs'

const INK_SOFT = '#666666'

export default {
  // Buttons for a material.
  '/static/images/icon/save.png': icon('tabler:download', INK_SOFT),
  '/static/images/icon/copy_1.png': icon('tabler:copy', INK_SOFT),
  '/static/images/icon/upload_3.png': icon('tabler:send', INK_SOFT),
  '/static/images/icon/upload.png': icon('tabler:send', '#FFFFFF'),
  '/static/images/icon/share.png': icon('tabler:share-3', ACCENT),
  // Shown on the cover of a video. It has to be visible on any colour.
  '/static/images/icon/play.png': picture(
    152,
    152,
    at(0, 0, disc(152, '#000'), { opacity: 0.45 }),
    at(42, 38, glyph('tabler:player-play-filled', 76, '#fff')),
  ),
  '/static/images/nodata/network.png': picture(
    400,
    400,
    at(
      0,
      50,
      afloat({
        sky: '#EDF2F9',
        cargo: chestnut('worried'),
        air: at(44, 100, cloud()) + at(266, 44, glyph('tabler:wifi-off', 88, PINK)),
      }),
    ),
  ),
}
