import type { TaobaoBrand } from '@/common/service/goodsLists'
import { chance } from './chance'
import { type SampleGoods, searchGoods } from './goods'
import { taobao } from './lists'
import { bannerPicture, iconPicture } from './pictures'
import { products } from './products'

/** The categories in each brand channel, in the order of the channels. The first channel contains all categories. */
const channels = [/./, /母婴/, /食品|生鲜/, /居家|厨房/, /美妆/, /男装/, /女装/, /鞋靴/, /数码|电器/]

const brandGoods = (item: SampleGoods) => ({ ...item, productImage: item.image, saleVolume: item.salesVolume })

const brand = (maker: string, place: number): TaobaoBrand & { categories: string[] } => {
  const own = products.filter((product) => product.maker === maker)
  const { icon } = own[0]!
  const { whole, pick, in100 } = chance(maker)
  return {
    id: place + 1,
    brandId: place + 1,
    brandName: in100(20) ? `Brand ${place + 1}/${maker}` : maker,
    brandIcon: iconPicture(icon),
    brandImage: bannerPicture(icon, maker),
    fansNum: whole(2000, 900000),
    brandPlain: pick(['品牌特卖', '官方直供', '']),
    introduce: `${maker}，用心做好每一件日用之物。`,
    brandGoodsListRespDTOS: goodsOfBrand(maker).slice(0, 6),
    categories: own.map(({ category }) => category),
  }
}
const goodsOfBrand = (maker: string) => searchGoods({ keyword: maker, platform: taobao }).map(brandGoods)

const makers = [...new Set(products.map(({ maker }) => maker))]
let all: ReturnType<typeof brand>[] | undefined
const brands = () => {
  all ??= makers.map(brand)
  return all
}

export const brandsOf = (channelId: unknown): TaobaoBrand[] => {
  const channel = channels[Number(channelId)] ?? /./
  return brands().filter(({ categories }) => categories.some((category) => channel.test(category)))
}
export const brandWithGoods = (brandId: unknown) => {
  const found = brands().find((each) => String(each.brandId) === String(brandId))
  return { brand: found, goods: found ? goodsOfBrand(makers[Number(found.brandId) - 1]!) : [] }
}
