import { glyph, icon, picture } from './draw/shapes.mjs'

export default {
  '/static/images/ranking/cup.png': picture(120, 120, glyph('emoji:trophy', 120)),
  '/static/images/ranking/bolt.png': icon('tabler:bolt-filled', '#FF7A1A'),
}
