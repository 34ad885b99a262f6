import { expect, test } from 'vitest'
import { type MerchbillItem, useMerchbillStore } from './merchbill'

const goods = (text: string): MerchbillItem[] =>
  text.split(' ').map((id) => ({ originGoodsId: id.replace('*', ''), ...(id.includes('*') && { link: true }) }))
/** Returns the list as text. "a* b" means that a was added through a link and b wasn't. */
const written = () =>
  useMerchbillStore()
    .merchbillList.map(({ originGoodsId, link }) => `${originGoodsId}${link ? '*' : ''}`)
    .join(' ')

test.each([
  ['puts new goods in front', 'a* b', 'c a b* d', true, 'd c a b'],
  ['removes duplicates when it adds goods', 'a* a b b*', 'c', true, 'c a b'],
  ['replaces all goods but those from links', 'a* b c*', 'd c d', false, 'd c a*'],
])('%s (known: %s, new: %s)', (_, known, added, append, result) => {
  const store = useMerchbillStore()
  store.setMerchbillListById(goods(known))
  store.setMerchbillList(goods(added), append)
  expect(written()).toBe(result)
})

test('moves and deletes goods, and ignores positions beyond the ends of the list', () => {
  const store = useMerchbillStore()
  store.setMerchbillListById(goods('a b c'))
  store.sortUp(0)
  store.sortDown(2)
  store.deleteMerchbill(-1)
  expect(written()).toBe('a b c')
  store.sortUp(2)
  store.sortDown(0)
  store.deleteMerchbill(1)
  expect(written()).toBe('c b')
})
