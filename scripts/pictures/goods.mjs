import { ACCENT, disc, fade, picture, words } from './draw/shapes.mjs'

export default {
  // Shown before the amount that the buyer gets back. The second one is for amounts that include a subsidy.
  '/static/images/common/rebate.png': picture(
    60,
    60,
    disc(60, fade('#FF6C9B', ACCENT, 'down')),
    words('返', 30, 30, 38),
  ),
  '/static/images/common/rebate_4.png': picture(
    60,
    60,
    disc(60, fade('#FF9A3D', '#FF4A2D', 'down')),
    words('返', 30, 30, 38),
  ),
}
