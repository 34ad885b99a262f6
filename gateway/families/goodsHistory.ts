import { paths } from '@/common/service/paths'
import { collected, footprints, putFirst, savedGoods } from '../data/goodsHistory'
import { type Fields, family, forUser, paged, post } from '../family'

export default family({
  'POST /api/userGoodsCollection/add': forUser(({ body }) => putFirst(collected(), body)),
  'POST /api/userGoodsCollection/cancelCollection': forUser(({ body }) => {
    for (const id of [body.originGoodsId].flat()) collected().delete(id)
  }),
  [post(paths.getCollectionPage)]: forUser(({ body }) => paged(savedGoods(collected(), body.queryParams?.title), body)),
  'POST /api/userGoodsCollection/delete': forUser(({ body }) => {
    for (const [goodsId, { id }] of [...collected()])
      if (body.ids.map(String).includes(String(id))) collected().delete(goodsId)
  }),

  [post(paths.addGoodsFootprint)]: forUser(({ body }) => putFirst(footprints(), body)),
  // The goods are grouped by day, newest first.
  'POST /api/userGoodsFootprint/getPage': forUser(({ body }) => {
    const { resultList, totalCount } = paged(savedGoods(footprints(), body.queryParams?.title), body)
    const days: Record<string, Fields[]> = {}
    for (const item of resultList) {
      const day = item.createTime.slice(0, 10)
      days[day] = [...(days[day] ?? []), item]
    }
    return { resultList: days, totalCount }
  }),
  'POST /api/userGoodsFootprint/deleteAll': forUser(() => footprints().clear()),
})
