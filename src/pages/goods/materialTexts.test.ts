import { expect, test } from 'vitest'
import type { GoodsItem } from '@/base/goodsItem'
import { materialTabs } from './materialTexts'

test('offers materials for moments only with an authorisation, and materials for groups only with content', () => {
  const goods: GoodsItem = {
    communityMaterials: { content: [{ type: 1, content: '好价' }] },
    momentsMarketingInfo: { title: '好价' },
  }
  const names = (item: GoodsItem, isAuthorised: boolean) => materialTabs(item, isAuthorised).map(({ name }) => name)
  expect(names(goods, true)).toEqual(['社群素材', '朋友圈素材'])
  expect(names(goods, false)).toEqual(['社群素材'])
  expect(names({ communityMaterials: { content: [] } }, true)).toEqual([])
})
