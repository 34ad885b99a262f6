import { expect, test, vi } from 'vitest'
import { query } from '@/common/service/client'
import { queryOrderPrice, sortPackages } from './devicePackages'

vi.mock('@/common/service/client', () => ({ get: vi.fn(), query: vi.fn() }))

test.each([
  ['58.5', 58.5],
  [0, 0],
  ['0', 0],
  ['', undefined],
  [null, undefined],
  ['免费', undefined],
  [-1, undefined],
])('reads the price %j as %s, because only an explicit zero is free', async (payAmount, price) => {
  vi.mocked(query).mockResolvedValue({ data: { payAmount } } as never)
  expect(await queryOrderPrice({ packageId: 1, orderType: 0 })).toBe(price)
})

test('sorts packages without a sort order first', () => {
  const packages = [3, undefined, 1].map((sortOrder, id) => ({ id, actualPrice: 1, sortOrder }))
  expect(sortPackages(packages).map(({ id }) => id)).toEqual([1, 2, 0])
})
