import { ACCENT, GREEN, INK, icon, RED } from './draw/shapes.mjs'

const filter = (color) => icon('tabler:filter', color, { stroke: 1.8 })

export default {
  '/static/images/my/bottom-arrow.png': icon('tabler:caret-down-filled', INK),
  '/static/images/my/refresh.png': icon('tabler:refresh', INK, { stroke: 1.8 }),
  '/static/images/my/filter.png': filter('#888888'),
  '/static/images/my/filter-act.png': filter(ACCENT),
  '/static/images/my/competition_icon.png': icon('tabler:alert-circle-filled', '#FF8400'),
  '/static/images/icon/calendar.png': icon('tabler:calendar-month', INK, { stroke: 1.8 }),
  '/static/images/icon/search_1.png': icon('tabler:search', INK, { stroke: 1.8 }),
  '/static/images/icon/question.png': icon('tabler:help-circle', '#999999', { stroke: 1.8 }),
  '/static/images/icon/tips_2.png': icon('tabler:circle-check-filled', GREEN),
  '/static/images/icon/tips_3.png': icon('tabler:info-circle-filled', RED),
}
