import type { ListTab } from '@/common/paging'
import type { AllianceActivity } from '@/common/service/allianceActivity'
import { query } from '@/common/service/client'
import { goodsList } from '@/common/service/goodsLists'
import type { ChannelHome } from './channels'

/** Creates categories from the platform's own numbers and their names: "0 全部 15 百货". */
function numbered(text: string): ListTab[] {
  const words = text.split(' ')
  return words.flatMap((word, index) => (index % 2 ? [{ key: Number(words[index - 1]), name: word }] : []))
}
/** Creates categories from their names. The keys are 0, 1, 2 … */
const named = (text: string): ListTab[] => text.split(' ').map((name, key) => ({ key, name }))

export const pinduoduo: ChannelHome = {
  title: '拼多多',
  titlePicture: '/static/images/platform/pdd/navbar_title.png',
  background: 'linear-gradient(90deg, #ff4b3a, #ff1447)',
  search: { platform: 'pdd', iconBg: '#FF1447' },
  load: goodsList('/api/roz/pdd/queryPddWaterfallGoods'),
  filters: { searchType: 0 },
  categories: numbered(
    '0 全部 15 百货 4 母婴 1 食品 14 女装 18 电器 1281 鞋包 1282 内衣 16 美妆 743 男装 13 水果 818 家纺 2478 文具 1451 运动 590 虚拟 ' +
      '2048 汽车 1917 家装 2974 家具 3279 医药',
  ),
  priceFilter: true,
}

export const jingdong: ChannelHome = {
  title: '京东',
  titlePicture: '/static/images/platform/jd/navbar_title.png',
  background: 'linear-gradient(90deg, #ff5a45, #ff2828)',
  search: { platform: 'jd', iconBg: '#FF2828' },
  load: goodsList('/api/roz/jd/queryGoodsWaterfall'),
  filters: { searchType: 3 },
  categories: numbered(
    '1320 食品 737 电器 12218 生鲜 1319 母婴 652 数码 35338 家居 1316 美妆 9987 手机 1315 服饰 11729 鞋靴 670 办公 17329 箱包 ' +
      '1318 户外 1713 图书 6233 玩具 18017 家清 6196 厨具 15248 家纺 9847 家具',
  ),
  priceFilter: true,
}
export const queryJdActivityList = () => query<AllianceActivity[] | null>('/api/roz/jd/queryActivityList')

export const suning: ChannelHome = {
  title: '苏宁易购',
  titlePicture: '/static/images/platform/sn/navbar_title.png',
  background: 'linear-gradient(90deg, #ffb400, #ff8a00)',
  search: { platform: 'suning', iconBg: '#FECF00', darkIcon: true, showRebateText: false },
  load: goodsList('/api/roz/suNing/querySuNingGoodsWaterfall'),
  byRequestId: true,
  categories: named(
    '美食美酒 生鲜禽肉 家居生活 母婴 美妆个护 服饰运动 3C配件 生活家电 鞋帽箱包 厨房卫浴 手机数码 户外垂钓 珠宝首饰 图书教育 汽车用品',
  ),
}
export const querySuNingActivityList = () => query<AllianceActivity[] | null>('/api/roz/suNing/queryActivityList')

export const kuaishou: ChannelHome = {
  title: '快手',
  titlePicture: '/static/images/platform/ks/navbar_title.png',
  background: 'linear-gradient(90deg, #ff8a1f, #ff6a00)',
  search: { platform: 'ks', iconBg: '#FF6A00' },
  load: goodsList('/api/roz/kuaishou/queryKuaiShouWaterfallGoods'),
  byRequestId: true,
  filters: { searchType: 0 },
  categories: named(
    '全部 食品饮料 家居百货 女装女鞋 美妆护肤 个护清洁 医疗保健 母婴玩具 茶酒生鲜 男装男鞋 运动户外 数码家电 珠宝配饰 生鲜 手表配饰 鞋包 ' +
      '内衣 配饰 孕产用品 童装 童鞋 宠物 家装家具 汽车用品 图书文娱 虚拟卡券 二手 鲜花绿植 农资 本地生活 其他',
  ),
  dropDown: true,
  priceFilter: true,
}
