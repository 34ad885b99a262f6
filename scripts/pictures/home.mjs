import { at, icon, PINK, picture } from './draw/shapes.mjs'

const star = '<path d="M24 0C26 16 32 22 48 24C32 26 26 32 24 48C22 32 16 26 0 24C16 22 22 16 24 0Z" fill="#FFB21F"/>'
const smallStar = at(0, 0, star.replace('#FFB21F', PINK), { scale: 0.5 })

export default {
  '/static/images/home/arrow.png': icon('tabler:chevron-right', PINK, { size: 72, stroke: 3 }),
  // Left and right of a heading.
  '/static/images/home/star_1.png': picture(72, 60, at(24, 10, star), at(0, 2, smallStar)),
  '/static/images/home/star_2.png': picture(72, 60, at(0, 10, star), at(48, 2, smallStar)),
}
