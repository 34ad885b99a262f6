import { mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import type { GoodsItem } from '@/base/goodsItem'
import { nav } from '@/router'
import { Page } from '@/router/page'
import { PAGE } from '@/router/pageHooks'
import { useGoodsStore } from '@/store/modules/goods'
import GoodsRowList from './goods-row-list.vue'

afterEach(() => {
  vi.restoreAllMocks()
})

test.each([
  { name: 'opens the goods', props: {}, opens: 1, changes: 0, checked: undefined },
  { name: 'does nothing for goods without a detail page', item: { selfPurchaseOnly: true }, opens: 0, changes: 0, checked: undefined },
  { name: 'selects', props: { manage: true }, opens: 0, changes: 0, checked: true },
  { name: 'selects and tells the page', props: { customEvent: true }, opens: 0, changes: 1, checked: true },
  { name: 'selects once', props: { manage: true, customEvent: true }, opens: 0, changes: 1, checked: true },
])('a tap $name', async ({ props, item, opens, changes, checked }) => {
  const push = vi.spyOn(nav, 'push').mockResolvedValue('done')
  const page = new Page('rows', 'pages/platform/tb-list', {}, async () => 'done')
  page.scroller = document.createElement('div')
  const goods: GoodsItem & { checked?: boolean } = { originGoodsId: '7', allianceType: 'PDD', category: 3, title: '板栗', ...item }
  const rows = mount(GoodsRowList, { props: { list: [goods], ...props }, global: { provide: { [PAGE as symbol]: page } } })
  await rows.get('article').trigger('click')

  expect(push.mock.calls).toEqual(opens ? [['/pages/goods/detail', { id: '7', platform: 'PDD', category: 3 }]] : [])
  expect(useGoodsStore().goodsInfoTemp).toEqual(opens ? goods : {})
  expect(rows.emitted('change') ?? []).toHaveLength(changes)
  expect(goods.checked).toBe(checked)
  expect(rows.find('.van-icon-checked').exists()).toBe(Boolean(props?.manage))
})
