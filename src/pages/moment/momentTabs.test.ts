import { expect, it } from 'vitest'
import { momentTabs } from './momentTabs'

const tabs = (...[categories, reports]: Parameters<typeof momentTabs>) =>
  momentTabs(categories, reports).map(({ leaves }) =>
    leaves.map(({ key, name, categoryType, hasFailed }) => [key, name, categoryType, ...(hasFailed ? ['failed'] : [])]),
  )

it('lists the subcategories of each kind of tab, and an empty one for a tab without any', () => {
  const subCategoryList = [
    { categoryId: 1, categoryName: '甲', categoryType: 3 },
    { categoryId: 2, categoryName: '乙', categoryType: 4 },
  ]
  const reports = { categoryId: 20, categoryName: '播报', categoryType: 2 }
  const categories = [
    { categoryId: 10, categoryName: '必发', categoryType: 1, subCategoryList },
    reports,
    { categoryId: 30, categoryName: '平台', categoryType: 3, subCategoryList },
    { categoryId: 40, categoryName: '空', categoryType: 4, subCategoryList: null },
    { categoryId: 60, categoryName: '合集', categoryType: 6, subCategoryList },
  ]
  expect(tabs(categories, [{ code: 1, name: '淘宝' }])).toEqual([
    [
      ['10/10', '全部', 1],
      ['10/1', '甲', 3],
      ['10/2', '乙', 4],
    ],
    [['20/1', '淘宝', 2]],
    [
      ['30/1', '甲', 3],
      ['30/2', '乙', 4],
    ],
    [['40/', '', undefined]],
    [['60/60', '合集', 6]],
  ])
  expect(tabs([reports], [])).toEqual([[['20/', '', undefined]]])
  expect(tabs([reports])).toEqual([[['20/', '', undefined, 'failed']]])
})
