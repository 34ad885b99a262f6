import { icon, PALE } from './draw/shapes.mjs'

export default {
  '/static/images/icon/upload_2.png': icon('tabler:photo-plus', PALE, { size: 132, stroke: 1.6 }),
}
