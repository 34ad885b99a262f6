// The targets in the share panel, which are 84rpx wide, and the button that floats over channel
// pages, which is 300rpx wide.
import { ACCENT, at, box, disc, fade, glyph, picture, roundIcon, words } from './draw/shapes.mjs'

const SIZE = 132

export default {
  '/static/images/common/share_btn.png': picture(
    600,
    176,
    box(600, 176, 88, '#FFFFFF'),
    at(6, 6, box(588, 164, 82, fade('#FF7BA5', ACCENT, 'right'))),
    at(104, 48, glyph('tabler:share-3', 80, '#fff', { stroke: 2.4 })),
    words('分享好友', 350, 88, 72),
  ),
  '/static/images/platform/wx.png': picture(
    SIZE,
    SIZE,
    disc(SIZE, fade('#3DDC84', '#07B956', 'down')),
    at(28, 30, glyph('tabler:message-circle-filled', 54, '#fff')),
    at(60, 54, glyph('tabler:message-circle-filled', 46, '#D6F8E4')),
  ),
  '/static/images/platform/pyq.png': roundIcon('tabler:aperture', fade('#FFC24B', '#FF8A1F', 'down'), { stroke: 1.8 }),
  '/static/images/platform/qq.png': picture(
    SIZE,
    SIZE,
    disc(SIZE, fade('#5CC8FF', '#1E9BF0', 'down')),
    at(25, 23, glyph('emoji:penguin', 82)),
  ),
  '/static/images/platform/copy.png': roundIcon('tabler:copy', fade('#9AA8FF', '#6B7BF5', 'down'), { fill: 0.5 }),
  '/static/images/platform/more.png': roundIcon('tabler:dots', fade('#C3CAD6', '#9AA3B2', 'down'), { stroke: 3 }),
  '/static/images/platform/tp.png': roundIcon('tabler:photo-filled', fade('#FF8FB3', '#FF4D86', 'down'), { fill: 0.5 }),
  '/static/images/platform/dkl.png': picture(
    SIZE,
    SIZE,
    disc(SIZE, fade('#3A3B45', '#14151B', 'down')),
    words('抖', 66, 50, 44),
    words('口令', 66, 92, 26),
  ),
}
