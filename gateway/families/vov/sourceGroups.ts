import { favourites, sources } from '../../data/cloudBilling'
import { family, forUser, paged } from '../../family'

const withFavourite = (source: (typeof sources)[number]) => ({ ...source, isCollect: favourites().has(source.id) })

export default family({
  'GET /api/vov/sourceGroup/getAllPurchaseChartRoomEnum': () => [{ 1: '综合' }, { 2: '食品' }, { 3: '母婴' }],
  'POST /api/vov/sourceGroup/getPurchaseChartRoomList': forUser(({ body }) => {
    const type = body.queryParams?.queryType
    return paged(sources.filter(({ roomType }) => !type || roomType === Number(type)).map(withFavourite), body)
  }),
  'POST /api/vov/sourceGroup/getCollectPurchaseChartRoomList': forUser(({ body }) =>
    paged(
      sources.map(withFavourite).filter(({ isCollect }) => isCollect),
      body,
    ),
  ),
  'POST /api/vov/sourceGroup/addCollectPurchaseChartRoom': forUser(({ body }) => {
    favourites().add(Number(body.roomId))
  }),
  'POST /api/vov/sourceGroup/cancelCollectPurchaseChartRoom': forUser(({ body }) => {
    favourites().delete(Number(body.roomId))
  }),
})
