import { afloat, chestnutOutline, cloud } from './draw/scenes.mjs'
import { ACCENT, at, box, disc, fade, GREEN, glyph, icon, picture, words } from './draw/shapes.mjs'

const button = (text, from, to, color) =>
  picture(288, 128, box(288, 128, 64, fade(from, to, 'right')), words(text, 144, 64, 52, color))

export default {
  '/static/images/default-group-avatar.png': picture(
    180,
    180,
    box(180, 180, 24, fade('#DDF5E8', '#BDEBD2', 'down')),
    at(36, 36, glyph('tabler:users-group', 108, '#3DB87F')),
  ),
  '/static/images/cloud-bill/check_status.png': icon('tabler:circle-check-filled', ACCENT, { size: 96 }),
  '/static/images/cloud-bill/setting.png': icon('tabler:settings', '#666666', { size: 96 }),
  '/static/images/cloud-bill/edit.png': icon('tabler:edit', '#666666', { size: 96 }),
  '/static/images/cloud-bill/delete.png': icon('tabler:trash', '#666666', { size: 96 }),
  '/static/images/cloud-bill/kv.png': icon('tabler:key', ACCENT, { size: 96 }),
  '/static/images/cloud-bill/xf.png': button('续费', '#FF8A5C', '#FF3B79'),
  '/static/images/cloud-bill/kt.png': button('开通', '#FF6FA0', '#FF2D5E'),
  '/static/images/cloud-bill/wx_user.png': picture(
    128,
    128,
    disc(128, GREEN),
    at(28, 28, glyph('tabler:message-2', 72, '#fff')),
  ),
  '/static/images/cloud-bill/tb.png': icon('tabler:refresh', '#666666', { size: 96 }),
  '/static/images/cloud-bill/bding.png': icon('tabler:link', ACCENT, { size: 96 }),
  '/static/images/cloud-bill/vov-modal-close.png': icon('tabler:circle-x', '#FFFFFF', { size: 144, stroke: 1.5 }),
  '/static/images/cloud-bill/ewm_update.png': icon('tabler:qrcode', ACCENT, { size: 96 }),
  // Opens the tutorial about following other groups.
  '/static/images/cloud-bill/zdy-jc.png': picture(
    1404,
    320,
    box(1404, 320, 0, fade('#12A866', '#5FD6A0', 'right')),
    words('自定义跟群教程', 430, 130, 76),
    words('四步学会自动跟发', 350, 226, 44, '#E2FFF0'),
    at(1080, 60, glyph('emoji:open-book', 200)),
  ),
  '/static/images/cloud-bill/lz_img.png': picture(
    180,
    180,
    box(180, 180, 24, fade('#FFE3EC', '#FFC9DA', 'down')),
    at(46, 46, glyph('emoji:chestnut', 88)),
  ),
  '/static/images/cloud-bill/zw-group.png': picture(
    400,
    300,
    afloat({
      sky: '#E9F9F0',
      cargo: chestnutOutline('#8AD9B0'),
      air: at(52, 96, cloud()) + at(286, 84, glyph('emoji:speech-balloon', 64)),
    }),
  ),
}
