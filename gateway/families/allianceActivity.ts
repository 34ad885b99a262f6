import { activities, activityById, lifePage } from '../data/activities'
import { fail, family, paged } from '../family'

export default family({
  'POST /api/allianceActivity/getPageByType': ({ body }) => {
    const platform = body.queryParams?.platformCode
    return paged(platform ? activities.filter(({ allianceType }) => allianceType === platform) : activities, body)
  },
  'POST /api/allianceActivity/getActivityDetailV2': ({ body }) => activityById(body.id),
  'POST /api/allianceActivity/getActivityIdByCode': ({ body }) =>
    activities.find(({ code }) => code === body.activityCode)?.id ?? fail(1004, '活动不存在'),
  'POST /api/allianceActivity/getConfig': ({ body }) => lifePage(body.route),
  /** A link of a banner that the gateway answers itself. */
  'POST /api/davEvo/orderFoodEntrance': () => ({ url: '/sample/venue?title=点餐' }),
})
