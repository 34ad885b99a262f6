import { badge } from './draw/platforms.mjs'
import { ACCENT, at, box, fade, INK, icon, PALE, picture } from './draw/shapes.mjs'

export default {
  // The user's location, and the button that updates it.
  '/static/images/icon/location_2.png': icon('tabler:map-pin-filled', ACCENT),
  '/static/images/icon/location_4.png': icon('tabler:current-location', ACCENT),
  '/static/images/icon/location.png': icon('tabler:map-pin', INK),
  // Shown before the names of shops and goods.
  '/static/images/life/elm_logo.png': badge('taobaoFlash'),
  '/static/images/life/fz_logo.png': badge('fliggy'),
  // Shown below the name of the selected tab.
  '/static/images/life/tab_bg.png': picture(378, 108, at(0, 66, box(378, 30, 15, fade('#FF7BA5', '#FFE3EC', 'right')))),
  // Shown on posters, before the text that asks the user for a long press.
  '/static/images/common/fingerprint.png': icon('tabler:fingerprint', PALE),
}
