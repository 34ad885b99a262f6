import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { h } from 'vue'
import type { GoodsItem } from '@/base/goodsItem'
import { pageOf, usePagination } from '@/common/paging'
import { queryTaoBaoGoodsWaterfall } from '@/common/service/goodsLists'
import type { ListRequest } from '@/common/service/lists'
import { Page } from '@/router/page'
import { PAGE } from '@/router/pageHooks'
import { useAppStore } from '@/store/modules/app'
import { searchGoods } from '../../../gateway/data/goods'
import { taobao } from '../../../gateway/data/lists'
import { sample } from '../../../gateway/state'
import { waitForText } from '../../../test/waitForText'
import ScrollList from './scroll-list.vue'

const path = '/api/roz/taoBao/queryGoodsWaterfall'
const teas = searchGoods({ keyword: '茶', platform: taobao }).map(({ title }) => title)
const pageSize = Math.ceil(teas.length / 2)

/** Mounts a list of the sample gateway's teas, which fill two pages of the list. */
function openTeas(others: { alsoLoad?: () => unknown; headerSkeleton?: () => unknown } = {}) {
  const { alsoLoad, ...slots } = others
  const page = new Page('teas', 'pages/platform/tb-list', {}, async () => 'done')
  page.scroller = document.createElement('div')
  page.shown = true
  const list = usePagination((body: ListRequest) => queryTaoBaoGoodsWaterfall(body).then(pageOf), {
    autoLoad: true,
    pageSize,
    params: { queryParams: { keyword: '茶' } },
  })
  const view = mount(ScrollList<GoodsItem>, {
    props: { list, alsoLoad },
    slots: {
      header: () => h('header', '横幅'),
      default: ({ item }: { item: GoodsItem }) => h('li', item.title),
      ...slots,
    },
    global: { provide: { [PAGE as symbol]: page } },
  })
  const titles = () => view.findAll('li').map((row) => row.text())
  /** Scrolls to where `below` px are left below the screen. */
  const scroll = (below: number) => {
    for (const [name, value] of Object.entries({ clientHeight: 800, scrollHeight: 800 + below }))
      Object.defineProperty(page.scroller, name, { configurable: true, value })
    page.events.scroll.emit(0)
  }
  return { page, list, view, titles, scroll }
}

test('loads the next page before the user reaches the bottom, and shows a line at the end after the last one', async () => {
  const { view, titles, scroll } = openTeas()
  expect(view.find('[aria-label=加载中]').exists()).toBe(true)
  await vi.waitFor(() => expect(titles()).toEqual(teas.slice(0, pageSize)))

  scroll(5000)
  expect(view.text()).not.toContain('加载中')
  // A list that isn't displayed, such as that of another tab, doesn't load.
  const content = view.get('.scroll-list-content').element
  Object.defineProperty(content, 'offsetParent', { configurable: true, value: null })
  scroll(500)
  expect(view.text()).not.toContain('加载中')
  Object.defineProperty(content, 'offsetParent', { value: view.element })
  scroll(500)
  await vi.waitFor(() => expect(titles()).toEqual(teas))
  scroll(500)
  await waitForText(view, '没有更多了')
})

test('loads ahead after a refresh, too, although the height of the list is the same as before', async () => {
  const { list, view, titles, scroll } = openTeas()
  await vi.waitFor(() => expect(titles()).toHaveLength(pageSize))
  scroll(500)
  await waitForText(view, '没有更多了')
  await list.refresh()
  expect(titles()).toHaveLength(pageSize)
  await waitForText(view, '没有更多了')
  expect(titles()).toEqual(teas)
})

test('scrolls back to the start when the list is refreshed, but not when the next page loads', async () => {
  const { page, list, titles } = openTeas()
  await vi.waitFor(() => expect(titles()).toHaveLength(pageSize))
  page.scroller.scrollTop = 3000
  void list.loadNextPage()
  await vi.waitFor(() => expect(titles()).toEqual(teas))
  expect(page.scroller.scrollTop).toBe(3000)
  void list.refresh({ queryParams: { keyword: '茶', searchType: 2 } })
  await vi.waitFor(() => expect(page.scroller.scrollTop).toBe(0))
})

test('shows the default text or `emptyText` for an empty list', async () => {
  sample.set({ emptyLists: [path] })
  const { view } = openTeas()
  await vi.waitFor(() => expect(view.text()).toBe('横幅哎呀，暂无数据～'))
  await view.setProps({ emptyText: '还没有订单～' })
  expect(view.text()).toBe('横幅还没有订单～')
})

test.each<[string, (page: Page) => void]>([
  ['when the user reaches the bottom', (page) => page.events.reachBottom.emit()],
  ['when the network is back', () => useAppStore().setNetworkChange(true)],
])('loads a failed page again after a tap or %s, but not on every scroll', async (_, triggerRetry) => {
  sample.set({ failures: { [path]: 500 } })
  const alsoLoad = vi.fn()
  const { page, view, titles, scroll } = openTeas({ alsoLoad })
  await vi.waitFor(() => expect(view.text()).toBe('横幅加载失败重新加载'))
  // The failure makes the page shorter, which can trigger this event by itself. It must not load anything then.
  page.events.reachBottom.emit()
  expect(alsoLoad).toHaveBeenCalledOnce()
  sample.set({ failures: {} })
  await view.get('button').trigger('click')
  await vi.waitFor(() => expect(titles()).toHaveLength(pageSize))
  expect(alsoLoad).toHaveBeenCalledTimes(2)

  sample.set({ failures: { [path]: 500 } })
  scroll(500)
  await waitForText(view, '加载失败，点击重试')
  sample.set({ failures: {} })
  scroll(400)
  expect(view.text()).toContain('加载失败，点击重试')
  triggerRetry(page)
  await vi.waitFor(() => expect(titles()).toEqual(teas))
})

test('shows the header skeleton until `alsoLoad` has settled, however long that takes', async () => {
  vi.useFakeTimers()
  const { view } = openTeas({
    alsoLoad: () => new Promise((done) => setTimeout(done, 5000)),
    headerSkeleton: () => h('hr'),
  })
  const headerState = () => [
    view.find('hr').exists(),
    view.get<HTMLElement>('.scroll-list-header').element.style.display === 'none',
  ]
  await vi.advanceTimersByTimeAsync(4999)
  expect(headerState()).toEqual([true, true])
  await vi.advanceTimersByTimeAsync(1)
  expect(headerState()).toEqual([false, false])
  vi.useRealTimers()
})

test('shows the header after a pull-to-refresh although the first `alsoLoad` is still pending', async () => {
  const alsoLoad = vi.fn(async () => {}).mockReturnValueOnce(new Promise(() => {}))
  const { view } = openTeas({ alsoLoad, headerSkeleton: () => h('hr') })
  expect(view.find('hr').exists()).toBe(true)
  view.getComponent({ name: 'van-pull-refresh' }).vm.$emit('refresh')
  await vi.waitFor(() => expect(view.find('hr').exists()).toBe(false))
})
