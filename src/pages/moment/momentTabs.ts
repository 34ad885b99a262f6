import type { TabKey } from '@/common/paging'
import type { ReportCategory } from '@/common/service/dailyReports'
import type { MomentCategory } from './momentRequests'

/** A leaf of the category tree: a sub-category, or a category without any. Each leaf has its own list. */
export interface MomentLeaf extends MomentCategory {
  key: TabKey
  name: string
  /** True if the categories of the daily reports failed to load. */
  hasFailed?: boolean
}

export interface MomentTab {
  key: TabKey
  name: string
  /** At least one: a tab without sub-categories has an empty one. */
  leaves: MomentLeaf[]
}

export const categoryTypes = { materials: 1, reports: 2, severalGoods: 6, ownGoods: 7, college: 10 } as const
/** The types whose categories have a single list, and no sub-categories. */
const singleListTypes: (number | undefined)[] = [
  categoryTypes.severalGoods,
  categoryTypes.ownGoods,
  categoryTypes.college,
]

function leavesOf(category: MomentCategory, reports: readonly ReportCategory[]): MomentCategory[] {
  const { categoryType, subCategoryList } = category
  if (singleListTypes.includes(categoryType)) return [category]
  if (categoryType === categoryTypes.reports) {
    return reports.map(({ code, name }) => ({ categoryId: code, categoryName: name, categoryType }))
  }
  const all = categoryType === categoryTypes.materials ? [{ ...category, categoryName: '全部' }] : []
  return [...all, ...(subCategoryList ?? [])]
}

/**
 * Creates the tabs with their leaves. An id can repeat in another tab, a key can't. `reports` is undefined
 * if its request has failed.
 */
export const momentTabs = (categories: readonly MomentCategory[], reports?: readonly ReportCategory[]): MomentTab[] =>
  categories.map((category) => {
    const { categoryId: key, categoryName: name = '', categoryType } = category
    const leaves = leavesOf(category, reports ?? [])
    const hasFailed = categoryType === categoryTypes.reports && !reports
    const shown = leaves.length ? leaves : [{ categoryId: '' }]
    return {
      key,
      name,
      leaves: shown.map((leaf) => ({
        ...leaf,
        key: `${key}/${leaf.categoryId}`,
        name: leaf.categoryName ?? '',
        hasFailed,
      })),
    }
  })
