import dayjs from 'dayjs'
import { activities } from '../data/activities'
import { type SampleGoods, searchGoods } from '../data/goods'
import { bannerPicture } from '../data/pictures'
import { taobaoRecord } from '../data/taobaoRecords'
import { ago } from '../data/time'
import { fail, family, forUser, type Handler, paged } from '../family'

/** Converts goods to JD's own format. */
const jdRecord = ({ originGoodsId, title, image, currentPrice, originalPrice, storeName, ...goods }: SampleGoods) => ({
  itemId: originGoodsId,
  title,
  pictUrl: image,
  purchasePrice: currentPrice,
  zkFinalPrice: originalPrice,
  shopTitle: storeName,
  volume: goods.salesVolume,
  couponAmount: goods.couponAmount,
  shareEarnings: goods.shareEarnings,
  clickUrl: goods.goodsUrl,
  couponLink: goods.couponLink,
})

interface Collection {
  hoursOld: number
  name: string
  category: string
  icon: string
  color: string
  coupons?: string[]
}
const allCollections: Collection[] = [
  {
    hoursOld: 0,
    name: '零食囤货清单 办公室追剧都能吃',
    category: '食品零食',
    icon: 'cookie',
    color: '#ff7a45',
    coupons: ['满99减50', '品类券', '88VIP'],
  },
  { hoursOld: 1, name: '换季护肤不踩雷', category: '美妆护肤', icon: 'lotion-bottle', color: '#f0508c' },
  {
    hoursOld: 24,
    name: '居家好物 一件顶三件，收纳清洁都省心，百元以内随便挑',
    category: '居家日用',
    icon: 'soap',
    color: '#3f9f7c',
    coupons: ['满199减20'],
  },
  { hoursOld: 25, name: '大牌家电 以旧换新再减', category: '家用电器', icon: 'television', color: '#3f6fd0' },
  {
    hoursOld: 24 * 9,
    name: '运动户外 周末就出发',
    category: '运动户外',
    icon: 'person-running',
    color: '#3a9ad9',
    coupons: ['运动券'],
  },
  { hoursOld: 24 * 30, name: '手机数码 上新尝鲜', category: '手机数码', icon: 'mobile-phone', color: '#5a5ad0' },
]

/** A collection of goods from Taobao or JD. */
interface Block extends Collection {
  id: number
  isJd: boolean
  goods: SampleGoods[]
}
const blocks: Block[] = [false, true].flatMap((isJd) =>
  allCollections.map((collection, place) => ({
    ...collection,
    id: (isJd ? 200 : 100) + place,
    isJd,
    goods: searchGoods({ platform: isJd ? 'JD' : ['TAOBAO', 'TIANMAO'], category: collection.category }),
  })),
)
const recordOf = ({ isJd }: Block) => (isJd ? jdRecord : taobaoRecord) as (goods: SampleGoods) => object
const blockOf = (id: unknown) => blocks.find((block) => block.id === id)

const collections =
  (wantsJd: boolean): Handler =>
  ({ body: { queryParams: wanted = {}, ...body } }) => {
    const found = blocks.filter(({ isJd, name }) => isJd === wantsJd && name.includes(wanted.materialName ?? ''))
    return paged(
      found.map((block) => {
        const { id, name, hoursOld, coupons, goods } = block
        return {
          id,
          materialName: name,
          // The times are texts for JD, and timestamps for Taobao.
          updateTime: wantsJd ? ago({ hours: hoursOld }) : dayjs().subtract(hoursOld, 'hour').valueOf(),
          couponNames: coupons,
          previewGoods: goods.slice(0, 6).map(recordOf(block)),
          totalCount: goods.length,
        }
      }),
      body,
    )
  }

const zoneCards = activities.filter(({ allianceType }) => ['TAOBAO', 'JD', 'PDD'].includes(allianceType))

const detail: Handler = ({ body }) => {
  const block = blockOf(body.id)
  if (!block) return null
  const { name, icon, color, coupons } = block
  return {
    id: block.id,
    materialName: name,
    themeColor: color,
    backgroundImage: bannerPicture(icon, name.split(' ')[0]!),
    needCouponZone: Number(Boolean(coupons)),
    tabs: zoneCards
      .slice(0, coupons?.length === 3 ? 4 : 3)
      .map(({ id, title }) => ({ id, name: title, functionId: id, functionType: 1 })),
  }
}

const brandOf = ({ storeName }: SampleGoods) => storeName.replace(/(天猫|京东自营)?旗舰店$/, '')
/** Taobao's goods are divided into these categories, JD's goods by brand. */
const categoryNames = ['精选', '热卖', '新品']
const categoryOf = ({ id }: SampleGoods) => (Number(id) % categoryNames.length) + 1

const filterOptions: Handler = ({ body }) => {
  const { isJd, goods } = blockOf(body.id) ?? fail(1004, '物料不存在')
  return {
    levelOneCategories: isJd
      ? '[]'
      : JSON.stringify(categoryNames.map((name, place) => ({ id: place + 1, name, alias: '' }))),
    brandNames: isJd
      ? JSON.stringify([...new Set(goods.map(brandOf))].slice(0, 8).map((name) => ({ name, alias: name })))
      : '',
  }
}

const blockGoods: Handler = ({ body }) => {
  const block = blockOf(body.id) ?? fail(1004, '物料不存在')
  const found = block.goods.filter(
    (item) =>
      item.title.includes(body.keyword ?? '') &&
      (!body.levelOneCategoryId || categoryOf(item) === body.levelOneCategoryId) &&
      (!body.brandName || brandOf(item) === body.brandName),
  )
  return paged(found.map(recordOf(block)), body)
}

export default family({
  'POST /api/homePage/getMaterialBlockList': forUser(collections(false)),
  'POST /api/homePage/getJdMaterialBlockList': forUser(collections(true)),
  'POST /api/homePage/getMaterialBlockCouponZone': forUser(detail),
  'POST /api/homePage/getJdMaterialBlockCouponZone': forUser(detail),
  'POST /api/homePage/getMaterialBlockFilterOptions': forUser(filterOptions),
  'POST /api/homePage/getJdMaterialBlockFilterOptions': forUser(filterOptions),
  'POST /api/homePage/getMaterialBlockGoodsList': forUser(blockGoods),
  'POST /api/homePage/getJdMaterialBlockGoodsList': forUser(blockGoods),
})
