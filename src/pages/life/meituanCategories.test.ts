import { expect, it } from 'vitest'
import { meituanCategories, meituanQuery } from './meituanCategories'

it.each([
  ['外卖到家', 0, [1, null, 2]],
  ['外卖到家', 1, [1, null, 3]],
  ['到店美食', 1, [2, 1, 5]],
  ['到店美食', 2, [2, 1, 3]],
  ['酒店民宿', 1, [2, 3, 3]],
  ['美团买药', 0, [1, 5, 3]],
])('requests %s in goods tab %i with platform, business line and list %o', (name, tab, expected) => {
  const { platform, bizLine, listTopiId, longitude } = meituanQuery(
    meituanCategories.find((each) => each.name === name)!,
    tab,
    null,
  )
  expect([platform, bizLine, listTopiId, longitude]).toEqual([...expected, undefined])
})
