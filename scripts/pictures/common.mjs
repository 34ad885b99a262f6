import { afloat, chestnut, chestnutOutline, chestnutShape, cloud, logoParts, mark } from './draw/scenes.mjs'
import { at, disc, fade, glyph, icon, PALE, PINK, picture, words } from './draw/shapes.mjs'

// Shown until a picture has loaded. It is only a pale grey, so that a list full of placeholders looks calm.
const placeholder = picture(300, 300, at(90, 88, mark(chestnutShape('#DFE2E8'), '#D3D7DF'), { scale: 1.2 }))

const broken = icon('tabler:photo-x', PALE, { size: 144, stroke: 1.5 })

const avatar = picture(180, 180, disc(180, fade('#FFE3EC', '#FFC9DA', 'down')), at(38, 34, chestnut(), { scale: 1.04 }))

export default {
  '/favicon.png': picture(96, 96, logoParts(96)),
  '/static/images/common/logo.png': picture(192, 192, logoParts(192)),
  // Other apps show this on share cards and crop it themselves, so it fills the whole square.
  '/static/images/common/logo_small.jpg': picture(200, 200, logoParts(200, 0)),
  '/static/images/common/avatar.png': avatar,
  '/static/images/common/default-avatar.png': avatar,

  '/static/images/common/default-image.png': placeholder,
  '/static/images/icon/error.png': broken,

  '/static/images/common/empty.png': picture(
    400,
    300,
    afloat({
      sky: '#FFEEF4',
      cargo: chestnutOutline('#FF9DBD'),
      air: at(52, 96, cloud()) + at(290, 112, cloud(), { scale: 0.7 }),
    }),
  ),
  '/static/images/common/failed.png': picture(
    400,
    300,
    afloat({
      sky: '#EDF2F9',
      cargo: chestnut('worried'),
      air:
        at(268, 44, cloud('#B9C4D6'), { scale: 1.1 }) +
        at(296, 86, glyph('tabler:bolt-filled', 52, '#FFB21F')) +
        at(44, 100, cloud()),
    }),
  ),
  '/static/images/nodata/no-position.png': picture(
    400,
    300,
    afloat({
      sky: '#E8F4FF',
      cargo: chestnut('worried'),
      air:
        at(44, 100, cloud()) +
        at(266, 44, glyph('tabler:map-pin-filled', 92, PINK)) +
        at(297, 68, disc(30, '#fff')) +
        words('?', 312, 83, 26, PINK),
    }),
  ),
}
