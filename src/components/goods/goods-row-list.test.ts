import { mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { createCommentVNode } from 'vue'
import type { GoodsItem } from '@/base/goodsItem'
import * as purchase from '@/common/purchase'
import { nav } from '@/router'
import { Page } from '@/router/page'
import { PAGE } from '@/router/pageHooks'
import { useGoodsStore } from '@/store/modules/goods'
import GoodsRow from './goods-row.vue'
import GoodsRowList from './goods-row-list.vue'

afterEach(() => {
  vi.restoreAllMocks()
})

function mountList(props: InstanceType<typeof GoodsRowList>['$props']) {
  const page = new Page('rows', 'pages/platform/tb-list', {}, async () => 'done')
  page.scroller = document.createElement('div')
  return mount(GoodsRowList, { props, global: { provide: { [PAGE as symbol]: page } } })
}

test.each([
  { name: 'opens the detail page', props: {}, opens: 1, changes: 0, checked: undefined },
  {
    name: 'does nothing for goods without a detail page',
    item: { selfPurchaseOnly: true },
    opens: 0,
    changes: 0,
    checked: undefined,
  },
  { name: 'selects the row', props: { manage: true }, opens: 0, changes: 0, checked: true },
  { name: 'selects the row and emits `change`', props: { customEvent: true }, opens: 0, changes: 1, checked: true },
  {
    name: 'selects the row only once with both props',
    props: { manage: true, customEvent: true },
    opens: 0,
    changes: 1,
    checked: true,
  },
])('a tap $name', async ({ props, item, opens, changes, checked }) => {
  const push = vi.spyOn(nav, 'push').mockResolvedValue('done')
  const goods: GoodsItem & { checked?: boolean } = {
    originGoodsId: '7',
    allianceType: 'PDD',
    category: 3,
    title: '板栗',
    ...item,
  }
  const rows = mountList({ list: [goods], ...props })
  await rows.get('article').trigger('click')

  expect(push.mock.calls).toEqual(opens ? [['/pages/goods/detail', { id: '7', platform: 'PDD', category: 3 }]] : [])
  expect(useGoodsStore().goodsInfoTemp).toEqual(opens ? goods : {})
  expect(rows.emitted('change') ?? []).toHaveLength(changes)
  expect(goods.checked).toBe(checked)
  expect(rows.find('.van-icon-checked').exists()).toBe(Boolean(props?.manage))
})

test('goods that users can only buy for themselves show their subsidy, and are bought directly in the list', async () => {
  const buy = vi.spyOn(purchase, 'buy').mockResolvedValue()
  const own = { selfPurchaseOnly: true, cashbackAmount: 9 }
  const gift = { ...own, subsidyType: 'C补', subsidyPromotionFee: 8, zgBtCode: 'A' }
  const rows = mountList({ list: [gift, { ...own, subsidyAmount: 3 }] })
  const [first, second] = rows.findAll('article')
  expect(first!.text()).toMatch(/自购专属·礼金补贴.*返9元.*官方礼金8元/)
  expect(second!.text()).toMatch(/自购专属·0佣补贴.*0佣超补3元/)
  expect(second!.text()).not.toContain('返')
  for (const button of rows.findAll('button')) await button.trigger('click')
  expect(buy.mock.calls).toEqual([[gift]])
})

test('shows no default badges if the `badges` slot renders nothing', () => {
  const row = mount(GoodsRow, {
    props: { item: { cashbackAmount: 9 } },
    slots: { badges: () => [createCommentVNode('v-if')] },
  })
  expect(row.get('.goods-row-badges').text()).toBe('')
})
