import type { MidPageModule, MidPageModuleData } from '@/common/service/midPage'

export const moduleSource = 'module'

/** Returns an id such as "canvas_1767225600000_k3v9x0". */
export const makeUid = (prefix = 'canvas'): string =>
  `${prefix}_${Date.now()}_${Array.from({ length: 6 }, () => Math.floor(Math.random() * 36).toString(36)).join('')}`

/** Creates a module for a landing page: `newModule('goods_text', { template_label: text })`. */
export const newModule = (id: string, data: MidPageModuleData): MidPageModule => ({
  uid: makeUid(),
  source: moduleSource,
  id,
  data,
})
