import type { TabKey } from '@/common/paging'
import type { ReportCategory } from '@/common/service/dailyReports'
import type { MomentCategory } from './momentRequests'

/** What shows one list: a category without sub-categories, or one of its sub-categories. */
export interface MomentLeaf extends MomentCategory {
  key: TabKey
  name: string
  /** The categories of the daily reports didn't come. */
  hasFailed?: boolean
}

export interface MomentTab {
  key: TabKey
  name: string
  /** At least one: a tab without sub-categories has an empty one. */
  leaves: MomentLeaf[]
}

export const categoryTypes = { materials: 1, reports: 2, severalGoods: 6, ownGoods: 7, college: 10 } as const
const single: (number | undefined)[] = [categoryTypes.severalGoods, categoryTypes.ownGoods, categoryTypes.college]

function leavesOf(category: MomentCategory, reports: readonly ReportCategory[]): MomentCategory[] {
  const { categoryType, subCategoryList } = category
  if (single.includes(categoryType)) return [category]
  if (categoryType === categoryTypes.reports) {
    return reports.map(({ code, name }) => ({ categoryId: code, categoryName: name, categoryType }))
  }
  const all = categoryType === categoryTypes.materials ? [{ ...category, categoryName: '全部' }] : []
  return [...all, ...(subCategoryList ?? [])]
}

/** The tabs with what each shows. An id may come again in another tab, a key doesn't. `reports` is missing when its request has failed. */
export const momentTabs = (categories: readonly MomentCategory[], reports?: readonly ReportCategory[]): MomentTab[] =>
  categories.map((category) => {
    const { categoryId: key, categoryName: name = '', categoryType } = category
    const leaves = leavesOf(category, reports ?? [])
    const hasFailed = categoryType === categoryTypes.reports && !reports
    const shown = leaves.length ? leaves : [{ categoryId: '' }]
    return {
      key,
      name,
      leaves: shown.map((leaf) => ({ ...leaf, key: `${key}/${leaf.categoryId}`, name: leaf.categoryName ?? '', hasFailed })),
    }
  })
