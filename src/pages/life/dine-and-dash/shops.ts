import { onScopeDispose } from 'vue'
import { bus } from '@/base/bus'
import { timeText } from '@/base/times'
import { usePagination } from '@/common/paging'
import { query } from '@/common/service/client'
import { useLifeStore } from '@/store/modules/life'
import type { Sent } from '../lifeDeals'
import type { BwcFilters } from './filters'
import type { PlatformNames } from './platforms'

/** The refund for an order. */
export interface Refund {
  /** 1: `commission` yuan; 2: `ratio` percent of what was paid, at most `commission` yuan. */
  commissionType?: Sent
  commission?: Sent
  ratio?: Sent
  /** The minimum amount that has to be paid. */
  minAmount?: Sent
}

export interface BwcPlan extends Refund {
  planId: number | string
  restStock?: Sent
  totalStock?: Sent
  /** 1: the meal has to be reviewed, with screenshots. */
  planType?: Sent
  /** Both times are Unix seconds. Lists show only the time of day. */
  startTime?: Sent
  endTime?: Sent
}

export interface BwcShop extends PlatformNames {
  shopOriginId: number | string
  name?: string
  logo?: string | null
  distance?: string | null
  buttonStatus?: string | null
  /** The user's own sign-up at this shop. */
  localSignup?: { signupId?: number | string | null; planId?: number | string | null } | null
  planList?: BwcPlan[] | null
}

interface ShopQuery extends BwcFilters {
  /** Only sent by the search. */
  keyword?: string
}

interface ShopPage {
  list?: BwcShop[] | null
  /** The cursor for the next page. */
  pageId?: string
}

/** The user's position, from which the gateway measures distances. */
export const mapPosition = () => {
  const { latitude, longitude } = useLifeStore().locationInfo ?? {}
  return { mapLat: latitude || '0', mapLon: longitude || '0' }
}

/** The gateway decides how many shops a page has. */
const getBwcShopList = ({ pageSize: _, ...body }: ShopQuery & { pageId?: string; pageSize?: number }) =>
  query<ShopPage | null>('/api/bwc/shop/list', { ...body, ...mapPosition() })

/**
 * The shops around the user: `<ListBwc :list="shops">`. `filters` can be reactive. Call `shops.refresh()` after it or
 * the place has changed. With `clearData`, the old shops disappear immediately. Otherwise they stay until those of
 * the new place have loaded.
 */
export const useBwcShops = (filters: ShopQuery, options: { autoLoad?: boolean; clearData?: boolean } = {}) =>
  usePagination((body: ShopQuery) => getBwcShopList(body).then(({ data }) => data ?? {}), {
    ...options,
    params: filters,
    pageField: { cursor: 'pageId' },
    rowKey: 'shopOriginId',
  })
export type BwcShops = ReturnType<typeof useBwcShops>

/** Updates the shops when the user's sign-ups have changed. The rows stay. */
export const updateOnSignup = (shops: BwcShops): void =>
  onScopeDispose(
    bus.on('dine-and-dash:changed', () => {
      if (shops.state.initialized) void shops.updateRowsInPlace()
    }),
  )

const count = (amount: unknown): number => Number(amount) || 0
export const hasPlaces = ({ restStock }: BwcPlan): boolean => count(restStock) > 0
export const needsReview = ({ planType }: { planType?: Sent }): boolean => Number(planType) === 1

export function bwcShopButtonState({ buttonStatus, planList }: BwcShop): 'signed' | 'can_sign' | 'sold_out' {
  if (buttonStatus === 'signed') return 'signed'
  return planList?.some(hasPlaces) ? 'can_sign' : 'sold_out'
}

const timeOfDay = (seconds?: Sent): string => timeText(count(seconds) * 1000, 'HH:mm:ss')

/** The hours of a plan on each day, such as "10:00:00-21:30:00". */
export function planHours({ startTime, endTime }: BwcPlan): string {
  const start = timeOfDay(startTime)
  const end = timeOfDay(endTime)
  return start && end ? `${start}-${end}` : ''
}

/** The fraction of a plan's places that are left, from 0 to 1. */
export function fractionLeft({ restStock, totalStock }: BwcPlan): number {
  const total = count(totalStock)
  return total > 0 ? Math.min(Math.max(count(restStock) / total, 0), 1) : 0
}

/** Whether the refund is a fixed sum. */
const isFixed = ({ commissionType }: Refund): boolean => Number(commissionType) === 1
/** Whether the refund is a percentage of what was paid. */
const isPercentage = ({ commissionType }: Refund): boolean => Number(commissionType) === 2

interface Tag {
  text: string
  look: 'filled' | 'outlined' | 'green'
}

export function bwcPlanRewardTags(plan: BwcPlan): Tag[] {
  const money = count(plan.commission)
  const least = count(plan.minAmount)
  const tags: Tag[] = []
  if (isFixed(plan)) tags.push({ text: least > 0 ? `满${least}返${money}元` : `返${money}元`, look: 'filled' })
  if (isPercentage(plan)) {
    tags.push({ text: `返实付${count(plan.ratio)}%`, look: 'filled' })
    if (money > 0) tags.push({ text: `最高返${money}元`, look: 'outlined' })
  }
  tags.push(needsReview(plan) ? { text: '图文反馈', look: 'outlined' } : { text: '无需评价', look: 'green' })
  return tags
}

/** The refund as a sentence, for the pages of a plan and of a sign-up. */
export function bwcCommissionLabel(plan?: Refund | null): string {
  if (!plan) return ''
  const money = count(plan.commission)
  if (isFixed(plan)) return count(plan.minAmount) > 0 ? `满${plan.minAmount} 返 ${money}元` : `返 ${money}元`
  if (!isPercentage(plan)) return ''
  const refund = `按实付 ${count(plan.ratio)}% 返`
  return money > 0 ? `${refund}，最高返 ${money}元` : refund
}
