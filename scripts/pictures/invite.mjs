import { ACCENT, at, box, fade, icon, picture } from './draw/shapes.mjs'

/** An ornament beside a heading: a line that fades out, and a dot. */
const ornament = (line, x, dot) => picture(144, 36, at(x, 15, box(108, 6, 3, line)), at(dot, 9, box(18, 18, 9, ACCENT)))

export default {
  '/static/images/icon/link.png': icon('tabler:link', ACCENT),
  '/static/images/icon/save_2.png': icon('tabler:download', ACCENT),
  '/static/images/icon/share_4.png': icon('tabler:share-3', ACCENT),
  '/static/images/my/invitation-icon-left.png': ornament(fade('#FFE3EC', ACCENT, 'right'), 0, 120),
  '/static/images/my/invitation-icon-right.png': ornament(fade(ACCENT, '#FFE3EC', 'right'), 36, 6),
}
