import { expect, it } from 'vitest'
import { buttonAmounts, parseClipboardResult, subsidyText } from './clipboardGoods'

it.each([
  [{ cashbackAmount: 3, selfSave: 0, couponAmount: 5 }, '¥3', '¥5'],
  [{ selfSave: '0.00' }, '¥0', '¥0'],
  // VIP's coupon is a ratio.
  [{ allianceType: 'VIP' as const, cashbackAmount: 1, couponAmount: 0.7 }, '¥1', '¥0'],
  [{ isCompare: true, cashbackAmount: 3, selfSave: 8 }, '', ''],
])('%o shares for %s and saves %s', (item, share, buy) => {
  expect(buttonAmounts(item)).toEqual({ share, buy })
})

it('names the highest subsidy, if any', () => {
  const none = null as unknown as undefined
  expect([{ maxRebate: 15, minRebate: 10 }, { maxRebate: none, minRebate: 10 }, {}, null].map(subsidyText)).toEqual([
    '国补最高15%',
    '国补最高10%',
    '',
    '',
  ])
})

it.each([[undefined], ['{'], ['null'], ['3']])('%s is no result', (data) => {
  expect(parseClipboardResult(data)).toBeUndefined()
})
