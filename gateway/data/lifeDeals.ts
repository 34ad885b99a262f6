import type { ElmStoreItem, MeituanGoodsItem } from '@/pages/life/lifeDeals'
import { chance } from './chance'
import { cityAt } from './cities'
import { iconPicture } from './pictures'

/** A city without any shops or deliveries. */
const emptyCity = '三沙'

/** The deals, by Meituan's numbers for the platform and the type of business: icon | shop | deal | price. */
const deals: Record<string, string> = {
  '1': `
    hamburger | 街角汉堡 | 超值双层牛肉堡套餐 外卖到家 | 32.9
    pizza | 柴火披萨 | 9寸薄底培根披萨+饮料 | 49
    bubble-tea | 茶小满 | 招牌芋泥波波奶茶 2杯 | 22.8
    steaming-bowl | 巷子口牛肉面 | 红烧牛肉面+卤蛋 一人食 | 26.5
    poultry-leg | 脆皮炸鸡研究所 | 半只炸鸡+薯条 双人分享 | 39.9
    curry-rice | 咖喱小屋 | 日式咖喱猪排饭 | 28
    green-salad | 轻食主义 | 鸡胸肉能量碗 低脂 | 35`,
  '2-1': `
    pot-of-food | 山城老火锅 | 四人火锅套餐 含锅底小料 | 268
    shallow-pan-of-food | 海边小馆 | 海鲜大咖双人餐 | 188
    sushi | 樱町寿司 | 刺身拼盘+手握寿司 | 158
    dumpling | 外婆的饺子 | 三鲜水饺三人餐 周末通用 | 88
    meat-on-bone | 草原烤肉 | 羊排烤肉自助 单人 | 99
    shortcake | 麦田光年 | 下午茶双人套餐 | 68`,
  '2-2': `
    scissors | 一剪倾心 | 女士剪发+护理 不限发长 | 98
    nail-polish | 指尖花园 | 纯色美甲+手部护理 | 79
    person-getting-massage | 松间足道 | 60分钟肩颈放松 | 128
    lotion-bottle | 山茶里美肤 | 深层补水面部护理 | 159`,
  '2-3': `
    hotel | 海湾假日酒店 | 高级大床房 含双早 | 368
    bed | 城市驿站 | 舒适双床房 地铁口 | 199
    house-with-garden | 山野民宿 | 观景院落房 可带宠物 | 458
    hot-springs | 云上温泉酒店 | 温泉标准间 含门票 | 528`,
  '2-4': `
    ferris-wheel | 森林乐园 | 成人一日票 当日可订 | 168
    panda | 野生动物园 | 亲子套票 两大一小 | 320
    ship | 江上夜游 | 两江夜景游船票 | 98
    castle | 古城景区 | 联票 三日内有效 | 88`,
  '1-5': `
    pill | 百姓大药房 | 复合维生素片 60片 | 49
    thermometer | 康康药房 | 电子体温计 十秒出温 | 29.9
    adhesive-bandage | 百姓大药房 | 防水创可贴 100片 | 12.8
    face-with-medical-mask | 康康药房 | 医用外科口罩 50只 | 19.9`,
}
const branches = ['人民广场', '万象城', '大学城', '火车站', '滨江路']

const rowsOf = (table = ''): string[][] =>
  table
    .trim()
    .split('\n')
    .map((line) => line.split('|').map((cell) => cell.trim()))

type Position = { longitude?: string | number; latitude?: string | number }
/** Returns the name of the city at a position, or Hangzhou if the position is missing. */
const cityOf = ({ longitude, latitude }: Position): string =>
  cityAt({ longitude: longitude || '120.155070', latitude: latitude || '30.274085' }).name

interface MeituanSearchOptions extends Position {
  keyword?: string
  platform?: number
  bizLine?: number | null
  listTopiId?: number
}

/** Returns what Meituan's shops in a city sell. Each of Meituan's lists has a different order. */
export function meituanDeals({
  keyword = '',
  platform,
  bizLine,
  listTopiId,
  ...position
}: MeituanSearchOptions): MeituanGoodsItem[] {
  const city = cityOf(position)
  if (city === emptyCity) return []
  const kind = [platform, bizLine].filter(Boolean).join('-')
  return Object.entries(deals)
    .filter(([key]) => !platform || key === kind)
    .flatMap(([key, table]) =>
      branches.flatMap((branch) =>
        rowsOf(table).map(([icon = '', shop = '', title = '', price = ''], place) => {
          const { whole, in100, next } = chance(`${city}${branch}${shop}${title}`)
          const original = Number(price) * (0.9 + whole(0, 20) / 100)
          const cut = Math.max(1, Math.floor((original * whole(8, 40)) / 100))
          const paid = original - cut
          return {
            skuViewId: `MT${key}-${place}-${branches.indexOf(branch)}-${city}`,
            itemImg: `/sample/picture/${icon}-${whole(1, 99)}.svg`,
            brandLogoUrl: in100(70) ? iconPicture(icon) : '',
            itemTitle: title,
            brandName: `${shop}(${city}${branch}店)`,
            salesVolume: `月售${whole(1, 90) * 100}+`,
            estimatedMoney: in100(90) ? (paid * 0.04).toFixed(2) : null,
            couponPrice: String(cut),
            sellPrice: paid.toFixed(2),
            originalPrice: original.toFixed(2),
            order: chance(`${listTopiId}${branch}${shop}${title}`).next() + next() / 10,
          }
        }),
      ),
    )
    .filter(({ itemTitle, brandName }) => `${itemTitle}${brandName}`.includes(keyword))
    .sort((a, b) => a.order - b.order)
    .map(({ order: _, ...item }) => item)
}

const restaurants = `
  bubble-tea | 茶小满 | 奶茶、甜品 | 15
  pizza | 柴火披萨 | 披萨、意面 | 30
  steaming-bowl | 巷子口牛肉面 | 面食、快餐 | 20
  poultry-leg | 脆皮炸鸡研究所 | 炸鸡、小吃 | 25
  bento-box | 小满家便当 | | 18
  sushi | 樱町寿司 | 日料、轻食 | 40
  convenience-store | 邻里便利店 | 超市、零食、饮料 | 0
  shortcake | 麦田光年烘焙 | 蛋糕、面包 | 29`

interface ElmSearchOptions extends Position {
  keyword?: string | null
  /** 1: nearest first; 2, 5 and 6: highest commission first; 3: most sales first. */
  sort?: number
}

/** Returns the restaurants and shops in a city from which Ele.me delivers. */
export function elmStores({ keyword, sort = 0, ...position }: ElmSearchOptions): ElmStoreItem[] {
  const city = cityOf(position)
  if (city === emptyCity) return []
  const stores = branches
    .flatMap((branch) =>
      rowsOf(restaurants).map(([icon = '', name = '', tags = '', least = '']) => {
        const { whole, in100 } = chance(`${city}${branch}${name}`)
        const sales = whole(1, 99) * 100
        return {
          itemImg: `/sample/picture/${icon}-${whole(1, 99)}.svg`,
          itemTitle: `${name}(${city}${branch}店)`,
          serviceRating: whole(38, 50) / 10,
          deliveryTime: whole(20, 55),
          countDistance: whole(120, 6200),
          deliveryPrice: Number(least),
          salesVolume: `月售${sales}`,
          sales,
          itemTag: tags ? tags.split('、') : null,
          commissionRate: in100(85) ? whole(2, 12) : 0,
          originWxAppId: 'gh_eleme_sample',
          wxPath: `pages/shop?name=${encodeURIComponent(name)}`,
        }
      }),
    )
    .filter(({ itemTitle, itemTag }) => !keyword || `${itemTitle}${itemTag}`.includes(keyword))
  if (sort === 1) stores.sort((a, b) => a.countDistance - b.countDistance)
  else if (sort === 3) stores.sort((a, b) => b.sales - a.sales)
  else if (sort) stores.sort((a, b) => b.commissionRate - a.commissionRate)
  return stores.map(({ sales: _, ...store }) => store)
}
