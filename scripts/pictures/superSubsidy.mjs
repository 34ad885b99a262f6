import { at, box, disc, fade, glyph, picture, RED, words } from './draw/shapes.mjs'

const state = (text, fill) =>
  picture(
    36 * text.length + 48,
    78,
    box(36 * text.length + 48, 78, 20, fill),
    words(text, 18 * text.length + 24, 39, 36),
  )
const button = (text, fill) =>
  picture(660, 176, box(660, 176, 88, '#FFFFFF'), at(6, 6, box(648, 164, 82, fill)), words(text, 330, 88, 64))

export default {
  '/static/images/platform/cjbt_title.png': picture(264, 66, words('超级补贴', 132, 33, 54)),
  '/static/images/platform/cjbt_kq.png': state('即将开抢', fade('#3FD08A', '#1FBF6B', 'right')),
  '/static/images/platform/cjbt_qg.png': state('正在抢购', fade('#FF9A4A', RED, 'right')),
  // Moves along the progress bar that shows how much is left.
  '/static/images/platform/cjbt_progress.png': picture(72, 72, disc(72, '#FFFFFF'), at(8, 6, glyph('emoji:fire', 56))),
  '/static/images/platform/cjbt_btn1.png': button('报名并分享', fade('#FF7A3D', RED, 'right')),
  '/static/images/platform/cjbt_btn2.png': button('一键报名', fade('#FFB23D', '#FF8A1F', 'right')),
  '/static/images/my/wechat_popup_title.png': picture(
    300,
    300,
    disc(300, '#FFFFFF'),
    at(14, 14, disc(272, '#FFEDE0')),
    at(65, 60, glyph('emoji:party-popper', 170)),
  ),
}
