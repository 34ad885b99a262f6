import { expect, it } from 'vitest'
import { arrowOf, type SortTab, type SortValue, tappedSort } from './sortTabs'

const highFirst: SortTab = { name: '价格', down: 1, up: 2 }
const lowFirst: SortTab = { ...highFirst, first: 'up' }

it.each<[string, SortTab, SortValue[], string]>([
  ['takes turns', highFirst, [1, 2, 1], 'down'],
  ['begins where it is told to', lowFirst, [2, 1, 2], 'up'],
  ['stays where there is one way', { name: '价格', down: 1 }, [1, 1, 1], 'down'],
  ['has no arrow where it goes no way', { name: '销量', value: 3 }, [3, 3, 3], ''],
])('%s', (_, tab, values, arrow) => {
  let current: SortValue = 0
  expect(arrowOf(tab, current)).toBe('')
  expect(values.map(() => (current = tappedSort(tab, current)))).toEqual(values)
  expect(arrowOf(tab, current)).toBe(arrow)
})
