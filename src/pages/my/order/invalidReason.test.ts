import { beforeEach, expect, test, vi } from 'vitest'
import { connectSession } from '@/app/session'
import { sample } from '../../../../gateway/state'
import type { OrderInfo } from './orderRequests'

beforeEach(() => {
  vi.resetModules()
})

const key = 'app.order.invalid.reason.config'
const maps = { invalidReasonCodeMap: { '5': '已退款' }, rightsProtectionStatusMap: { '1': '全部维权' } }
const order: OrderInfo = { allianceTypeCode: 0, invalidReasonCode: 5, rightsProtectionStatus: 1 }

test.each<[string, unknown, OrderInfo, string]>([
  ['a listed platform', { platformCodesShow: true, platformCodes: ['0'], ...maps }, order, '已退款'],
  [
    'other platforms',
    { platformCodesShow: true, platformCodes: [1], platformList: [{ code: 0 }], ...maps },
    order,
    '全部维权',
  ],
  [
    'a `platformList`',
    { platformCodesShow: true, platformCodes: [], platformList: [{ code: '0' }], ...maps },
    order,
    '已退款',
  ],
  ['a switched-off setting', { platformCodesShow: false, platformCodes: [0], ...maps }, order, '全部维权'],
  [
    'an unknown reason',
    { platformCodesShow: true, platformCodes: [0], ...maps },
    { allianceTypeCode: 0, invalidReasonCode: 9 },
    '',
  ],
  ['null in the list', { platformCodesShow: true, platformList: [null], ...maps }, order, '全部维权'],
  ['invalid JSON', '{', order, ''],
])('returns the right reason for %s', async (_, setting, invalidOrder, text) => {
  connectSession()
  sample.set({ parameters: { [key]: setting } })
  const { orderInvalidReasonText, prepareInvalidReasons } = await import('./invalidReason')
  await prepareInvalidReasons()
  expect(orderInvalidReasonText(invalidOrder)).toBe(text)
})
