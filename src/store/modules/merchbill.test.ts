import { expect, test } from 'vitest'
import { type MerchbillItem, useMerchbillStore } from './merchbill'

const goods = (text: string): MerchbillItem[] =>
  text.split(' ').map((id) => ({ originGoodsId: id.replace('*', ''), ...(id.includes('*') && { link: true }) }))
/** "a* b": a came through a link, b didn't. */
const written = () =>
  useMerchbillStore()
    .merchbillList.map(({ originGoodsId, link }) => `${originGoodsId}${link ? '*' : ''}`)
    .join(' ')

test.each([
  ['appending', 'a* b', 'c a b* d', true, 'd c a b'],
  ['appending to a list with doubles', 'a* a b b*', 'c', true, 'c a b'],
  ['replacing', 'a* b c*', 'd c d', false, 'd c a*'],
])('%s: %s and %s', (_, known, added, append, result) => {
  const store = useMerchbillStore()
  store.setMerchbillListById(goods(known))
  store.setMerchbillList(goods(added), append)
  expect(written()).toBe(result)
})

test('moving and deleting stop at the ends of the list', () => {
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
