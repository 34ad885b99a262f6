import { paths } from '@/common/service/paths'
import { activities } from '../data/activities'
import { searchGoods } from '../data/goods'
import { findGoodsByQuery } from '../data/lists'
import { family, paged, post } from '../family'

export default family({
  'POST /api/search/searchResultList': ({ body }) => paged(findGoodsByQuery(undefined, body), body),
  [post(paths.getHotSearchWords)]: () => [
    '甘栗仁',
    '耳机',
    '连衣裙',
    '洗衣凝珠',
    '充电宝',
    '猫粮',
    '唇釉',
    '牛仔裤',
    '空气炸锅',
    '大樱桃',
  ],
  'GET /api/search/getSearchActivityV2': () =>
    activities.slice(0, 8).map(({ id, coverImage = '', title, description }) => ({
      id,
      title: `${title}-${description}`,
      // The app shows these pictures very small, so they contain only the banner's icon.
      coverImage: coverImage.replace(/banner(\/.+\.svg).*/, 'icon$1'),
    })),
  'GET /api/search/getSearchTop': () => searchGoods({ sort: 'sales-down' }).slice(0, 10),
  'GET /api/search/getTianMaoHotSearchRecords': () =>
    searchGoods({ platform: 'TIANMAO', sort: 'sales-down' }).slice(0, 10),
  'POST /api/search/getSearchTopMore': ({ body }) =>
    searchGoods({ keyword: body.keyword, sort: 'sales-down' }).slice(0, 40),
  'POST /api/search/getTianMaoHotSearchRecordsMore': ({ body }) =>
    searchGoods({ keyword: body.keyword, platform: 'TIANMAO', sort: 'sales-down' }).slice(0, 40),
})
