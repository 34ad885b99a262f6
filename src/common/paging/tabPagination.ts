import { type Ref, ref, shallowReactive } from 'vue'
import type { ListRequest } from '../service/lists'
import { emptyPaginationState, type PaginationState } from './listState'
import { type PageReply, type Pagination, type PaginationOptions, usePagination, useScrollToTop } from './usePagination'

export type TabKey = string | number

/** A tab can have a page size and field names of its own. */
export interface ListTab<Key extends TabKey = TabKey>
  extends Pick<PaginationOptions<object>, 'pageSize' | 'pageField'> {
  key: Key
  name: string
}

/** Creates tabs from their keys and names: `tabsOf([1, '食品'], [4, '母婴'])`. */
export const tabsOf = <Key extends TabKey>(...tabs: [key: Key, name: string][]): ListTab<Key>[] =>
  tabs.map(([key, name]) => ({ key, name }))

export interface TabPaginationOptions<Body>
  extends Pick<PaginationOptions<Body>, 'pageSize' | 'showLoading' | 'params' | 'pageField' | 'endsOn'> {
  /** Scrolls to the top of the page when a tab is refreshed. */
  scrollToTop?: boolean
  /** Only reported by `getCacheInfo`. Every visited tab keeps its list. */
  maxCacheSize?: number
}

/**
 * Manages one list per tab. A list is created when its tab is first shown, and cached from then on. All lists share
 * `fetchPage` and the objects in `params`. To load other rows for each tab, change `params` or use the tab that
 * `fetchPage` gets as its second argument.
 */
export function tabPagination<Item, Body extends object = ListRequest, Tab extends ListTab = ListTab>(
  fetchPage: (body: Body, tab: Tab) => Promise<PageReply<Item>>,
  { pageSize = 10, scrollToTop, maxCacheSize = 5, ...options }: TabPaginationOptions<NoInfer<Body>> = {},
) {
  const tabs = ref([]) as Ref<Tab[]>
  const currentTab = ref<TabKey>('')
  const lists = shallowReactive(new Map<TabKey, Pagination<Item, Body>>())
  const toTop = scrollToTop && useScrollToTop()

  const current = () => lists.get(currentTab.value)
  const findTab = (key: TabKey) => tabs.value.find((tab) => tab.key === key)

  function listOf(key: TabKey): Pagination<Item, Body> | undefined {
    const existing = lists.get(key)
    if (existing) return existing
    const tab = findTab(key)
    if (!tab) {
      console.warn(`Tab配置不存在: ${key}`)
      return
    }
    const list = usePagination<Item, Body>((body) => fetchPage(body, tab), {
      ...options,
      pageSize: tab.pageSize ?? pageSize,
      pageField: tab.pageField ?? options.pageField,
      scrollToTop: toTop,
    })
    lists.set(key, list)
    return list
  }

  /** Shows a tab. Loads it on the first visit, if `force` is set, and if its first page has failed. */
  async function switchTab(key: TabKey, force = false, patch: Partial<Body> = {}): Promise<void> {
    if (key === currentTab.value && !force) return
    const list = listOf(key)
    if (!list) return
    currentTab.value = key
    const { initialized, error, data } = list.state
    const hasFailed = error !== null && !data.length
    if (initialized && !hasFailed && !force) return
    await list.refresh(patch)
  }

  async function refresh(patch?: Partial<Body>): Promise<void> {
    await listOf(currentTab.value)?.refresh(patch)
  }

  /** Call this when a filter has changed. The current tab loads now, and the others when they are next shown. */
  async function reload(): Promise<void> {
    lists.clear()
    await refresh()
  }

  async function loadNextPage(): Promise<void> {
    await current()?.loadNextPage()
  }

  function addTab(tab: Tab) {
    if (tab.key === undefined || tab.key === null) console.warn('Tab配置必须包含key字段')
    else if (findTab(tab.key)) console.warn(`Tab已存在: ${tab.key}`)
    else tabs.value.push(tab)
  }

  function removeTab(key: TabKey) {
    tabs.value = tabs.value.filter((tab) => tab.key !== key)
    lists.delete(key)
    if (currentTab.value === key) currentTab.value = ''
  }

  function initTabs(newTabs: Tab[]) {
    if (!Array.isArray(newTabs)) {
      console.warn('initTabs参数必须是数组')
      return
    }
    tabs.value = []
    lists.clear()
    newTabs.forEach(addTab)
  }

  const getTabState = (key: TabKey): PaginationState<Item> => lists.get(key)?.state ?? emptyPaginationState()
  const getCurrentState = () => getTabState(currentTab.value)

  function getAllTabsState() {
    return Object.fromEntries(
      tabs.value.map(({ key, name }) => {
        const { data, total, status, hasMore, currentPage } = getTabState(key)
        return [key, { name, count: data.length, total, status, hasMore, currentPage }]
      }),
    )
  }

  return {
    tabs,
    currentTab,
    initTabs,
    switchTab,
    /** The state of the current tab's list. Always read it from here, because another tab has another one. */
    get state() {
      return getCurrentState()
    },
    refresh,
    loadNextPage,
    reload,
    /** The tab loads again at the next visit. */
    clearTabCache: (key: TabKey) => lists.delete(key),
    clearAllCache: () => lists.clear(),

    // Other code may rely on the remaining names, so they stay. New code uses the members above.
    refreshCurrentTab: refresh,
    getCurrentState,
    getCurrentData: () => getCurrentState().data,
    getCurrentList: () => getCurrentState().currentList,
    addCurrentData: (item: Item) => current()?.unshiftData(item),
    removeCurrentData: (value: unknown, key?: string) => current()?.removeData(value, key),
    updateCurrentParams: (patch: Partial<Body>) => current()?.updateQueryParams(patch),
    addTab,
    removeTab,
    getTabState,
    getTabData: (key: TabKey) => getTabState(key).data,
    getAllTabsState,
    getCacheInfo: () => ({ size: lists.size, maxSize: maxCacheSize, keys: [...lists.keys()] }),
  }
}
