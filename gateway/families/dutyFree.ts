import { activities } from '../data/activities'
import { searchGoods } from '../data/goods'
import { family, forUser, paged } from '../family'

export default family({
  // These activities are pages of the activity site.
  'POST /api/roz/cdfsunrise/queryActivityList': forUser(() =>
    activities
      .filter(({ allianceType }) => allianceType === 'TXYX')
      .map((activity) => ({ ...activity, activityUrl: '/pages/txyx/venue' })),
  ),
  'POST /api/roz/cdfsunrise/querySkuScrollWaterfallGoods': forUser(({ body }) =>
    paged(
      searchGoods({ platform: 'TXYX' }).map((item) => ({ ...item, externalSkuId: item.originGoodsId, warehouseId: 7 })),
      body,
    ),
  ),
})
