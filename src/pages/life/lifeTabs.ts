import type { PaginationState } from '@/common/paging'

export interface LifeTab {
  key: string
  name: string
  /** Small text below the name. */
  text: string
}

export const meituanTab = { key: 'mt', name: '美团', text: '外卖/到店/酒店' } as const
export const flashBuyTab = { key: 'elm', name: '淘宝闪购', text: '外卖/到店' } as const
const dineAndDashTab = { key: 'bwc', name: '霸王餐', text: '美食/外卖/奶茶' } as const
const fliggyTab = { key: 'fzlx', name: '飞猪', text: '机票/酒店/门票' } as const
export const lifeTabs = [meituanTab, flashBuyTab, dineAndDashTab, fliggyTab]
export type LifeTabKey = (typeof lifeTabs)[number]['key']

/** Fliggy's lists. The gateway numbers them in this order, from 1. */
export const fliggyLists = ['酒店名宿', '亲子门票', '自助餐饮']

/** Whether a list has failed to load and shows no rows. */
export const hasFailedEmpty = ({ data, failedLoad }: PaginationState<unknown>): boolean =>
  failedLoad !== '' && !data.length
