import type { PlateConfiguration, PlateGoodsItem } from '@/pages/platform/plate/plate'
import { chance } from '../data/chance'
import { categories, type SampleGoods } from '../data/goods'
import { findGoodsByQuery } from '../data/lists'
import { iconPicture } from '../data/pictures'
import { products } from '../data/products'
import { family, paged } from '../family'

const kinds = products
  .slice(0, 23)
  .map(({ name, icon }) => ({ code: name, desc: name.split(' ')[0], imageUrl: iconPicture(icon) }))

const plates: Record<string, PlateConfiguration> = {
  1: { plateName: '源头好货', categoryDisplayParam: kinds, filterDisplayParam: [0, 1, 2, 5].map((code) => ({ code })) },
  2: {
    plateName: '品质好物',
    categoryDisplayParam: categories.slice(0, 4).map((name) => ({
      code: name,
      desc: name,
      imageUrl: iconPicture(products.find(({ category }) => category === name)!.icon),
    })),
    filterDisplayParam: [{ code: 1 }, { code: 3 }],
  },
}

const plateGoods = (item: SampleGoods): PlateGoodsItem => ({
  goodsId: item.originGoodsId,
  allianceType: item.allianceType,
  title: item.title,
  goodsUrl: item.image,
  couponPrice: item.couponAmount,
  couponAfterPrice: item.currentPrice,
  originalPrice: item.originalPrice,
  commission: item.shareEarnings,
  updateCoupon: chance(item.originGoodsId).in100(60) ? Number((item.shareEarnings * 0.25).toFixed(2)) : 0,
  salesNum: item.salesVolume,
})

export default family({
  'POST /api/homePage/getBasicConfigurationInformation': ({ body }) => plates[body.id] ?? {},
  'POST /api/homePage/productPreview': ({ body }) => {
    const { goodsType, minPrice: priceLowerLimit, maxPrice: priceUpperLimit, searchType } = body.queryParams
    const keyword = categories.includes(goodsType) ? undefined : goodsType
    const goods = findGoodsByQuery(undefined, {
      queryParams: { cid: keyword ? undefined : goodsType, keyword, searchType, priceLowerLimit, priceUpperLimit },
    })
    return paged(goods.map(plateGoods), body)
  },
})
