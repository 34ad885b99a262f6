import type { TaobaoRecord } from '@/base/taobaoRecord'
import type { SampleGoods } from './goods'

/** Converts goods to Taobao's own format. */
export const taobaoRecord = (goods: SampleGoods): TaobaoRecord => ({
  itemId: goods.originGoodsId,
  itemBasicInfo: {
    title: goods.title,
    shopTitle: goods.storeName,
    pictUrl: goods.image,
    annualVol: goods.salesVolume,
    categoryId: goods.category,
  },
  pricePromotionInfo: {
    reservePrice: goods.originalPrice,
    zkFinalPrice: goods.originalPrice,
    finalPromotionPrice: goods.currentPrice,
    finalPromotionPathList: goods.couponAmount
      ? [
          {
            promotionTitle: '商品券',
            promotionDesc: `满${goods.originalPrice}减${goods.couponAmount}`,
            promotionFee: goods.couponAmount,
          },
        ]
      : [],
    morePromotionList: goods.taoGoldCoin ? [{ promotionTitle: '淘金币', promotionDesc: goods.taoGoldCoin }] : [],
  },
  publishInfo: {
    clickUrl: goods.goodsUrl,
    incomeInfo: { commissionAmount: goods.commissionAmount, subsidyAmount: goods.subsidyAmount },
  },
})
