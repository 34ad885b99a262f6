import type { AllianceType } from '@/base/platforms'
import { paths } from '@/common/service/paths'
import { activities } from '../data/activities'
import { chance } from '../data/chance'
import { findGoodsByQuery } from '../data/lists'
import { family, type Handler, paged, post } from '../family'

/** Returns a platform's goods. Each category has different ones. */
const home =
  (platform: AllianceType): Handler =>
  ({ body }) => {
    const { in100 } = chance(`${platform}${body.queryParams?.goodsType}`)
    return paged(
      findGoodsByQuery(platform, body).filter(() => in100(60)),
      body,
    )
  }
const activitiesOf =
  (platform: AllianceType): Handler =>
  () =>
    activities.filter(({ allianceType }) => allianceType === platform)

export default family({
  'POST /api/roz/pdd/queryPddWaterfallGoods': home('PDD'),
  'POST /api/roz/jd/queryGoodsWaterfall': home('JD'),
  'POST /api/roz/jd/queryActivityList': activitiesOf('JD'),
  'POST /api/roz/suNing/querySuNingGoodsWaterfall': home('SUNING'),
  'POST /api/roz/suNing/queryActivityList': activitiesOf('SUNING'),
  'POST /api/roz/kuaishou/queryKuaiShouWaterfallGoods': home('KUAISHOU'),
  [post(paths.fetchDouYinGoodsPage)]: home('DOUYIN'),
})
