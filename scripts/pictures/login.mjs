import { afloat, chestnut, cloud } from './draw/scenes.mjs'
import { at, box, fade, GREEN, PINK, picture, roundIcon } from './draw/shapes.mjs'

export default {
  // The background of the carriers' own login page, which shows its texts below the upper third.
  '/static/images/login/one-click-bg.png': picture(
    750,
    1624,
    box(750, 1624, 0, fade('#FFE6EE', '#FFFFFF', 'down')),
    at(
      175,
      190,
      afloat({ sky: '#FFD6E3', cargo: chestnut(), air: at(52, 96, cloud()) + at(290, 112, cloud(), { scale: 0.7 }) }),
    ),
  ),
  '/static/images/login/weixin.png': roundIcon('tabler:brand-wechat', GREEN, { size: 144 }),
  '/static/images/login/sms.png': roundIcon('tabler:message-dots', PINK, { size: 144 }),
  '/static/images/login/one-click.png': roundIcon('tabler:device-mobile-check', PINK, { size: 144 }),
}
