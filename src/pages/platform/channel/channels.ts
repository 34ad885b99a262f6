import type { Component } from 'vue'
import type { SharePosterPreset } from '@/base/sharePresets'
import type { ListTab, PaginationOptions } from '@/common/paging'
import type { ApiResponse } from '@/common/service/client'
import type { ListAnswer, ListRequest } from '@/common/service/lists'
import type { SortTab } from '@/components/tabs/sortTabs'

/** What goes to the gateway as `queryParams`. An undefined one is left out. */
export type Filters = Record<string, string | number | null | undefined>

interface ChannelRequest {
  /** Asks for one page. What comes in one piece answers the `requestId` -1, and pages by request id. */
  load: (body: ListRequest) => Promise<ApiResponse<ListAnswer<object> | null>>
  byRequestId?: boolean
  /** As the list begins with them. */
  filters?: Filters
  /** A tap on the tab that shows loads its list anew. */
  againLoads?: boolean
  /** How the rows are drawn: a component with the property `list`. Absent: `GoodsRowList`. */
  rows?: Component
}

/** A page with one list of goods; `channel-list.vue` draws it. */
export interface ChannelList extends ChannelRequest {
  tabs?: {
    /** The filter that they set to their key. */
    filter: string
    list: readonly ListTab[]
    /** "row", with a drop-down of them all, "spread" over the width, or "segments" of one control. */
    look?: 'row' | 'spread' | 'segments'
  }
  /** The orders, under the tabs or in their place; a tap sets the filter. */
  sorts?: { filter: string; tabs: readonly SortTab[] }
  /** "筛选" beside the orders sets these filters. */
  priceLimits?: { lowest: string; highest: string }
  /** The address of the picture at the top. */
  banner?: string
  /** Behind the list. On a dark one its last line is white. */
  background?: string
  isDark?: boolean
  /** The face of the list without a row, where it isn't the usual one. */
  empty?: { text: string; picture?: string }
  /** The page is shared by a button that floats over it. `platform` must be authorised first; `makeLink` as in `ShareButton`. */
  share?: { preset: SharePosterPreset; icon?: string; platform?: string; makeLink?: () => Promise<string> }
  /** What else the paging functions should know. */
  paging?: PaginationOptions<ListRequest>
}

/** Goods with a list for each category; `channel-goods.vue` draws them. */
export interface ChannelGoods extends ChannelRequest {
  /** The first one shows at the start. */
  categories: readonly ListTab[] | (() => Promise<ListTab[]>)
  /** The filter that takes the key of the category. Absent: `goodsType`. */
  categoryFilter?: string
  /** A category loads whenever it is chosen, in place of once. */
  alwaysLoads?: boolean
  /** An arrow at the end of the tabs shows them all. */
  dropDown?: boolean
  /** "筛选" beside the tabs asks for `priceLowerLimit` and `priceUpperLimit`. */
  priceFilter?: boolean
  /** A page that isn't full ends a category's list, whatever the gateway says. */
  endsOn?: 'shortPage'
}

/** The look of a channel's bar; `channel-bar.vue` draws it. */
export interface ChannelBar {
  title: string
  /** Shows the title. */
  titlePicture: string
  /** As CSS. */
  background: string
}

/** The home of a platform's channel: its bar with a search strip, and its goods; `channel-home.vue` draws it. */
export interface ChannelHome extends ChannelGoods, ChannelBar {
  search: SearchStrip
}

/** The look of `platform-search-bar.vue`. */
export interface SearchStrip {
  placeholder?: string
  /** Behind the round button at its end. */
  iconBg?: string
  padding?: string
  searchBg?: string
  /** Where the search begins: "pdd", "jd", "tb" …; "zh" for all platforms. */
  platform?: string
  /** For a light button. */
  darkIcon?: boolean
  showRebateText?: boolean
}
