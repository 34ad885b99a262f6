import { at, box, disc, fade, glyph, INK, icon, PINK, picture } from './draw/shapes.mjs'

// The icon set has no filled version of this icon, so it is drawn as a disc with white blades.
const blades =
  '<path d="M3.6 15h10.55M6.551 4.938l3.26 10.034m7.221-10.336l-8.535 6.201m12.062 3.673l-8.535-6.201m.233 12.607l3.261-10.034" fill="none" stroke="#fff" stroke-width="1.8" stroke-linecap="round"/>'

const redPacket =
  box(60, 74, 9, fade('#FF5A4F', '#EE1C2E', 'down')) +
  '<path d="M0 9A9 9 0 0 1 9 0H51A9 9 0 0 1 60 9V20C46 36 14 36 0 20Z" fill="#D50F26"/>' +
  at(17, 19, disc(26, fade('#FFE9A3', '#FFC53A', 'down'))) +
  '<path d="M24.5 25.5l5.5 7 5.5 -7M30 32.5v7M25.5 33h9M25.5 36.5h9" fill="none" stroke="#C8102E" stroke-width="2.6" stroke-linecap="round" stroke-linejoin="round"/>'

export default {
  '/static/images/tabbar/home.png': icon('tabler:home', INK, { stroke: 1.8 }),
  '/static/images/tabbar/home-active.png': icon('tabler:home-filled', PINK),
  '/static/images/tabbar/life.png': icon('tabler:map-pin', INK, { stroke: 1.8 }),
  '/static/images/tabbar/life-active.png': icon('tabler:map-pin-filled', PINK),
  '/static/images/tabbar/moment.png': icon('tabler:aperture', INK, { stroke: 1.8 }),
  '/static/images/tabbar/moment-active.png': picture(
    72,
    72,
    `<g transform="scale(3)">${at(2, 2, disc(20, PINK))}${blades}</g>`,
  ),
  '/static/images/tabbar/my.png': icon('tabler:user', INK, { stroke: 1.8 }),
  '/static/images/tabbar/my-active.png': icon('tabler:user-filled', PINK),
  '/static/images/tabbar/mid.png': picture(
    156,
    156,
    disc(156, '#fff'),
    at(6, 6, disc(144, fade('#FFE07A', '#FF9F2E', 'down'))),
    at(36, 36, redPacket, { scale: 1.25, turn: -6 }),
    at(116, 34, glyph('tabler:sparkles-filled', 24, '#fff')),
  ),
}
