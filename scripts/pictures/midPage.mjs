import { INK, icon } from './draw/shapes.mjs'

const disabled = '#CCCCCC'

export default {
  '/static/images/mid-page/pre_step.png': icon('tabler:arrow-back-up', INK),
  '/static/images/mid-page/next_step.png': icon('tabler:arrow-forward-up', INK),
  '/static/images/mid-page/pre_step_ban.png': icon('tabler:arrow-back-up', disabled),
  '/static/images/mid-page/next_step_ban.png': icon('tabler:arrow-forward-up', disabled),
}
