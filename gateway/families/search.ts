import { paths } from '@/common/service/paths'
import { searchGoods } from '../data/goods'
import { listed } from '../data/lists'
import { family, paged, post } from '../family'

export default family({
  'POST /api/search/searchResultList': ({ body }) => paged(listed(undefined, body), body),
  [post(paths.getHotSearchWords)]: () => ['甘栗仁', '耳机', '连衣裙', '抽纸', '充电宝', '猫粮', '口红', '牛仔裤', '空气炸锅', '大樱桃'],
  'POST /api/search/getSearchTopMore': ({ body }) => searchGoods({ keyword: body.keyword, sort: 'sales-down' }).slice(0, 40),
  'POST /api/search/getTianMaoHotSearchRecordsMore': ({ body }) =>
    searchGoods({ keyword: body.keyword, platform: 'TIANMAO', sort: 'sales-down' }).slice(0, 40),
})
