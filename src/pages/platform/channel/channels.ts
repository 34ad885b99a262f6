import type { Component } from 'vue'
import type { SharePosterPreset } from '@/base/sharePresets'
import type { ListTab, PaginationOptions } from '@/common/paging'
import type { ApiResponse } from '@/common/service/client'
import type { ListReply, ListRequest } from '@/common/service/lists'
import type { SortTab } from '@/components/tabs/sortTabs'

/** Sent to the gateway as `queryParams`. Undefined filters are left out. */
export type Filters = Record<string, string | number | null | undefined>

interface ChannelRequest {
  /** Loads one page. A list that loads as a whole sets `byRequestId` and resolves with the `requestId` -1. */
  load: (body: ListRequest) => Promise<ApiResponse<ListReply<object> | null>>
  /** The list pages by request id: each response contains the id that requests the next page. */
  byRequestId?: boolean
  /** The initial filters. */
  filters?: Filters
  /**
   * Reloads the list when the user taps the current tab. In a `ChannelList`, this only works for
   * tabs with the look 'row'.
   */
  reloadsOnCurrentTab?: boolean
  /** The component that draws the rows, which it gets as its property `list`. Default: `GoodsRowList`. */
  rows?: Component
}

/** A page with one list of goods, drawn by `channel-list.vue`. */
export interface ChannelList extends ChannelRequest {
  tabs?: {
    /** The name of the filter that a tapped tab sets to its key. */
    filter: string
    list: readonly ListTab[]
    /**
     * 'row' (default) scrolls sideways and has a drop-down of all tabs, 'spread' fills the width, 'segments'
     * is a segmented control.
     */
    look?: 'row' | 'spread' | 'segments'
  }
  /** The sort orders, shown below the tabs or instead of them. A tap sets `filter` to the value of the order. */
  sorts?: { filter: string; tabs: readonly SortTab[] }
  /** The names of the filters that the user can set with the "筛选" button beside the sort orders. */
  priceLimits?: { lowest: string; highest: string }
  /** The URL of the picture at the top of the page. */
  banner?: string
  /** The page's background, as CSS. */
  background?: string
  /** Shows the text at the end of the list in white, for a dark background. */
  isDark?: boolean
  /** Replaces the default text and picture of an empty list. */
  empty?: { text: string; picture?: string }
  /**
   * Adds a floating share button. The user must first authorise `platform`, if given. `makeLink`
   * replaces the default link.
   */
  share?: { preset: SharePosterPreset; icon?: string; platform?: string; makeLink?: () => Promise<string> }
  /** Further options for `usePagination`. */
  paging?: PaginationOptions<ListRequest>
}

/** Goods with one list per category, drawn by `channel-goods.vue`. */
export interface ChannelGoods extends ChannelRequest {
  /** The categories, or a function that loads them. The first one is selected initially. */
  categories: readonly ListTab[] | (() => Promise<ListTab[]>)
  /** The name of the filter that is set to the category's key. Default: `goodsType`. */
  categoryFilter?: string
  /** Reloads a category every time it is chosen. By default it loads once. */
  reloadsOnChoose?: boolean
  /** Adds an arrow at the end of the tabs that shows all of them at once. */
  dropDown?: boolean
  /** Adds a "筛选" button beside the tabs, which sets the filters `priceLowerLimit` and `priceUpperLimit`. */
  priceFilter?: boolean
  /**
   * A page with too few rows ends a category's list even if it names a next `requestId`, unless
   * `totalCount` promises more rows.
   */
  endsOn?: 'shortPage'
}

/** The title bar of a channel, drawn by `channel-bar.vue`. */
export interface ChannelBar {
  title: string
  /** The URL of a picture that shows the title. */
  titlePicture: string
  /** A CSS background. */
  background: string
}

/**
 * The home page of a platform's channel, drawn by `channel-home.vue`: a title bar with a search
 * bar, and goods by category.
 */
export interface ChannelHome extends ChannelGoods, ChannelBar {
  search: SearchBarProps
}

/** The properties of `platform-search-bar.vue`. */
export interface SearchBarProps {
  placeholder?: string
  /** The colour of the round search button, as CSS. */
  iconBg?: string
  padding?: string
  searchBg?: string
  /** The platform that is selected on the search page: "pdd", "jd", "tb" …, or "zh" for all platforms. */
  platform?: string
  /** Makes the search icon dark, for a light `iconBg`. */
  darkIcon?: boolean
  showRebateText?: boolean
}
