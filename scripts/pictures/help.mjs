import { ACCENT, icon, PALE, roundIcon } from './draw/shapes.mjs'

const kinds = [
  ['tabler:discount', '#FF3B79'],
  ['tabler:alert-triangle', '#FF8A3D'],
  ['tabler:users', '#4C8DFF'],
  ['tabler:currency-yuan', '#FFB218'],
  ['tabler:gift', '#9B6BFF'],
  ['tabler:speakerphone', '#2BC48A'],
]

export default {
  ...Object.fromEntries(
    kinds.map(([name, color], place) => [`/static/images/my/msg/icon_${place + 1}.png`, roundIcon(name, color)]),
  ),
  '/static/images/icon/eye.png': icon('tabler:eye', PALE),
  '/static/images/icon/like_1.png': icon('tabler:thumb-up-filled', ACCENT),
  '/static/images/icon/like_2.png': icon('tabler:thumb-up', '#999999'),
}
