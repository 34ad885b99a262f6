import { expect, it } from 'vitest'
import { buttonAmounts, parseClipboardResult, subsidyBadgeText } from './clipboardGoods'

it.each([
  [{ cashbackAmount: 3, selfSave: 0, couponAmount: 5 }, '¥3', '¥5'],
  [{ selfSave: '0.00' }, '¥0', '¥0'],
  // For Vipshop goods, `couponAmount` is a discount ratio.
  [{ allianceType: 'VIP' as const, cashbackAmount: 1, couponAmount: 0.7 }, '¥1', '¥0'],
  [{ isCompare: true, cashbackAmount: 3, selfSave: 8 }, '', ''],
])('for %o, the share button shows "%s" and the buy button "%s"', (item, share, buy) => {
  expect(buttonAmounts(item)).toEqual({ share, buy })
})

it('returns the highest subsidy, or an empty text without one', () => {
  const none = null as unknown as undefined
  expect(
    [{ maxRebate: 15, minRebate: 10 }, { maxRebate: none, minRebate: 10 }, {}, null].map(subsidyBadgeText),
  ).toEqual(['国补最高15%', '国补最高10%', '', ''])
})

it.each([[undefined], ['{'], ['null'], ['3']])('returns undefined for %s', (data) => {
  expect(parseClipboardResult(data)).toBeUndefined()
})
