import { onScopeDispose } from 'vue'
import { bus } from '@/base/bus'
import { timeText } from '@/base/times'
import { usePagination } from '@/common/paging'
import { query } from '@/common/service/client'
import { useLifeStore } from '@/store/modules/life'

/** The gateway sends an amount as a number or a text, and null if it has none. */
export type Amount = number | string | null

/** The refund for an order. */
export interface Refund {
  /** 1: `commission` yuan; 2: `ratio` percent of what was paid, at most `commission` yuan. */
  commissionType?: Amount
  commission?: Amount
  ratio?: Amount
  /** The minimum amount that has to be paid. */
  minAmount?: Amount
}

export interface BwcPlan extends Refund {
  planId: number | string
  restStock?: Amount
  totalStock?: Amount
  /** 1: the meal has to be reviewed, with screenshots. */
  planType?: Amount
  /** Both times are Unix seconds. Lists show only the time of day. */
  startTime?: Amount
  endTime?: Amount
}

export interface PlatformNames {
  /** 1 Meituan, 2 Taobao flash-buy. */
  platform?: Amount
  platformName?: string | null
  platformLogo?: string | null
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

/** An empty filter lets all shops through. */
export interface BwcFilters {
  platform: number | '' | null
  /** "asc": the nearest first; empty: the highest refund. */
  sort: string | null
  /** 1: only plans that need no review. */
  onlyOrder: number | '' | null
  /** 1: only shops with places left. */
  ableJoin: number | '' | null
  /** Only used by the search. */
  keyword?: string | null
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

const getBwcShopList = ({ pageId, pageSize: _, ...filters }: BwcFilters & { pageId?: string; pageSize?: number }) => {
  const chosen = Object.fromEntries(Object.entries(filters).map(([name, value]) => [name, value || null]))
  return query<ShopPage | null>('/api/bwc/shop/list', { ...chosen, pageId, ...mapPosition() })
}

/**
 * The shops around the user: `<ListBwc :list="shops">`. `filters` can be reactive. Call `shops.refresh()` after it or the place has
 * changed. With `clearData`, the old shops disappear immediately. Otherwise they stay until those of the new place have loaded.
 */
export const useBwcShops = (filters: BwcFilters, options: { clearData?: boolean } = {}) =>
  usePagination((body: BwcFilters) => getBwcShopList(body).then(({ data }) => data ?? {}), {
    ...options,
    params: filters,
    pageField: { cursor: 'pageId' },
    rowKey: 'shopOriginId',
  })
export type BwcShops = ReturnType<typeof useBwcShops>

/** Updates the shops after the user has signed up or cancelled on another page. */
export const updateOnSignup = (shops: BwcShops): void =>
  onScopeDispose(
    bus.on('dine-and-dash:changed', () => {
      if (shops.state.initialized) void shops.updateRowsInPlace()
    }),
  )

const count = (amount: unknown): number => Number(amount) || 0
export const hasPlaces = ({ restStock }: BwcPlan): boolean => count(restStock) > 0
export const needsReview = ({ planType }: { planType?: Amount }): boolean => Number(planType) === 1

const isTbFlashBuyPlatform = ({ platform, platformName }: PlatformNames): boolean =>
  Number(platform) === 2 || Boolean(platformName?.includes('饿了么'))
export const bwcPlatformName = (item: PlatformNames): string => (isTbFlashBuyPlatform(item) ? '淘宝闪购' : (item.platformName ?? ''))
export const bwcPlatformLogo = (item: PlatformNames): string =>
  isTbFlashBuyPlatform(item) ? '/static/images/life/tbsg.png' : (item.platformLogo ?? '')

export function bwcShopButtonState({ buttonStatus, planList }: BwcShop): 'signed' | 'can_sign' | 'sold_out' {
  if (buttonStatus === 'signed') return 'signed'
  return planList?.some(hasPlaces) ? 'can_sign' : 'sold_out'
}

/** The hours of a plan on each day, such as "10:00:00-21:30:00". */
export const planHours = ({ startTime, endTime }: BwcPlan): string => {
  const [from, to] = [startTime, endTime].map((seconds) => timeText(count(seconds) * 1000 || '', 'HH:mm:ss'))
  return from && to ? `${from}-${to}` : ''
}

/** The share of a plan's places that are left, from 0 to 1. */
export const shareLeft = ({ restStock, totalStock }: BwcPlan): number =>
  count(totalStock) > 0 ? Math.min(Math.max(count(restStock) / count(totalStock), 0), 1) : 0

interface Tag {
  text: string
  look: 'filled' | 'outlined' | 'green'
}

export function bwcPlanRewardTags(plan: BwcPlan): Tag[] {
  const [least, money, percent] = [count(plan.minAmount), count(plan.commission), count(plan.ratio)]
  const tags: Tag[] = []
  if (Number(plan.commissionType) === 1) tags.push({ text: `${least > 0 ? `满${least}` : ''}返${money}元`, look: 'filled' })
  if (Number(plan.commissionType) === 2) {
    tags.push({ text: `返实付${percent}%`, look: 'filled' })
    if (money > 0) tags.push({ text: `最高返${money}元`, look: 'outlined' })
  }
  tags.push(needsReview(plan) ? { text: '图文反馈', look: 'outlined' } : { text: '无需评价', look: 'green' })
  return tags
}

/** The refund as a sentence, for the pages of a plan and of a sign-up. */
export function bwcCommissionLabel(plan?: Refund | null): string {
  const money = count(plan?.commission)
  if (Number(plan?.commissionType) === 1) return `${count(plan?.minAmount) > 0 ? `满${plan?.minAmount} ` : ''}返 ${money}元`
  if (Number(plan?.commissionType) === 2) return `按实付 ${count(plan?.ratio)}% 返${money > 0 ? `，最高返 ${money}元` : ''}`
  return ''
}
