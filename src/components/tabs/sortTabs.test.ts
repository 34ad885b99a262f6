import { expect, it } from 'vitest'
import { arrowOf, type SortTab, type SortValue, tappedSort } from './sortTabs'

const highFirst: SortTab = { name: '价格', down: 1, up: 2 }
const lowFirst: SortTab = { ...highFirst, first: 'up' }

it.each<[string, SortTab, SortValue[], string]>([
  ['switch between the two directions', highFirst, [1, 2, 1], 'down'],
  ['begin with the direction in `first`', lowFirst, [2, 1, 2], 'up'],
  ['keep the direction if there is only one', { name: '价格', down: 1 }, [1, 1, 1], 'down'],
  ['highlight no arrow if there is no direction', { name: '销量', value: 3 }, [3, 3, 3], ''],
])('taps on a sort tab %s', (_, tab, values, arrow) => {
  let current: SortValue = 0
  expect(arrowOf(tab, current)).toBe('')
  for (const value of values) {
    current = tappedSort(tab, current)
    expect(current).toBe(value)
  }
  expect(arrowOf(tab, current)).toBe(arrow)
})
