import { at, box, fade, glyph, INK, icon, picture, RED, roundIcon, words } from './draw/shapes.mjs'

export default {
  // Shown on the poster of a live room: the first at the edge of the host's picture, the second beside the host's name.
  '/static/images/platform/dy/live.png': picture(
    354,
    108,
    box(354, 108, 54, fade('#FF7A45', RED, 'right')),
    at(36, 24, glyph('tabler:broadcast', 60, '#FFFFFF', { stroke: 2.6 })),
    words('直播中', 220, 54, 56),
  ),
  '/static/images/platform/dy/dyds.png': picture(
    576,
    132,
    box(576, 132, 66, '#17181F'),
    words('抖音电商', 288, 66, 72),
  ),
  '/static/images/icon/calendar_2.png': icon('tabler:calendar', INK),
  // Shown on the page of a live room.
  '/static/images/platform/dy/level.png': icon('tabler:medal', '#FFD25A'),
  '/static/images/icon/sex_nv.png': roundIcon('tabler:gender-female', '#FF6B9D', { size: 72, stroke: 2.6 }),
  '/static/images/icon/sex_nan.png': roundIcon('tabler:gender-male', '#4AA3FF', { size: 72, stroke: 2.6 }),
}
