import type { GoodsItem } from '@/base/goodsItem'
import type { BrandGoods, TaobaoBrand } from '@/common/service/goodsLists'
import { nav } from '@/router'
import { useGoodsStore } from '@/store/modules/goods'

export const brandGoods = ({ productImage, saleVolume, ...item }: BrandGoods): GoodsItem => ({
  ...item,
  image: productImage,
  salesVolume: saleVolume,
})

/** The brand's name in lists. Of a double name such as "Shan/山茶里", only the second part is shown. */
export const shownBrandName = ({ brandName }: TaobaoBrand): string => brandName?.split('/')[1] || (brandName ?? '')

export function openBrand(brand: TaobaoBrand): void {
  useGoodsStore().setBrandInfo(brand)
  void nav.push('/pages/platform/tb-pphh-detail', { id: brand.brandId })
}
