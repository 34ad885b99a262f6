// The icons and launch pictures of the native shells. Android cuts its own shape out of a background and a logo, which
// has to fit into the middle two thirds. iOS rounds the corners of a full square.
import { logoParts, mark } from './draw/scenes.mjs'
import { at, box, picture } from './draw/shapes.mjs'

const android = '/../native/shells/android/app/src/main/res'
const ios = '/../native/shells/ios/App/App/Assets.xcassets'

export default {
  [`${android}/mipmap-xxxhdpi/ic_launcher.png`]: picture(192, 192, at(8, 8, logoParts(176))),
  [`${android}/mipmap-xxxhdpi/ic_launcher_mark.png`]: picture(432, 432, at(96, 96, mark(), { scale: 2.4 })),
  [`${android}/drawable-xxhdpi/splash.png`]: picture(864, 864, at(252, 252, logoParts(360))),
  [`${ios}/AppIcon.appiconset/AppIcon-512@2x.png`]: picture(1024, 1024, logoParts(1024, 0)),
  [`${ios}/Splash.imageset/splash.png`]: picture(
    2732,
    2732,
    box(2732, 2732, 0, '#fff'),
    at(1166, 1166, logoParts(400)),
  ),
}
