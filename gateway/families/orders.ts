import { platformInfoByIndex } from '@/base/platforms'
import { platformNumbers } from '../data/orders'
import { family } from '../family'

export default family({
  'POST /api/order/getCategoryList': () =>
    [...new Set(Object.values(platformNumbers))].map((code) => ({ code: String(code), name: platformInfoByIndex[code]?.name })),
})
