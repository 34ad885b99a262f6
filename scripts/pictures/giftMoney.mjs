import { ACCENT, box, icon, picture, roundIcon } from './draw/shapes.mjs'

export default {
  '/static/images/platform/lj/lj-top-up.png': icon('tabler:coin-yuan', ACCENT),
  '/static/images/platform/lj/lj-withdraw.png': icon('tabler:cash-banknote-move', ACCENT),
  '/static/images/platform/lj/lj-product-tab-bg.png': picture(360, 156, box(360, 180, 28, '#fff')),

  '/static/images/platform/lj/alipay.png': roundIcon('tabler:credit-card', '#1677FF', { size: 96 }),
  '/static/images/platform/lj/balance.png': roundIcon('tabler:wallet', ACCENT, { size: 96 }),
}
