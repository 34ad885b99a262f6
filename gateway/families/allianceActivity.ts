import dayjs from 'dayjs'
import { activities, activityById, lifePage } from '../data/activities'
import { bannerPicture } from '../data/pictures'
import { ahead } from '../data/time'
import { fail, family, paged } from '../family'

/**
 * Gives the activities different dates, so that the calendar has many days with several activities,
 * and some days without any.
 */
const dated = () =>
  activities.map((activity, place) => {
    const start = ((place * 5) % 50) - 30
    return {
      ...activity,
      activityStartTime: ahead({ days: start }),
      activityEndTime: ahead({ days: start + 3 + (place % 7) }),
    }
  })
/** Replaces the wide covers, which would be cropped in a small square or circle. */
const withSmallCovers = (list: ReturnType<typeof dated>) =>
  list.map((activity) => ({
    ...activity,
    coverImage: activity.coverImage?.replace(/banner\/([\w-]+).*/, 'picture/$1-0.svg'),
  }))
const onDay = (day: string) =>
  dated().filter(
    ({ activityStartTime, activityEndTime }) =>
      activityStartTime.slice(0, 10) <= day && activityEndTime.slice(0, 10) >= day,
  )

export default family({
  'POST /api/allianceActivity/getPageByType': ({ body }) => {
    const platform = body.queryParams?.platformCode
    return paged(
      withSmallCovers(platform ? dated().filter(({ allianceType }) => allianceType === platform) : dated()),
      body,
    )
  },
  /** Cards that operators have created. */
  'POST /api/allianceActivity/getMoreActivity': () => [
    {
      type: 3,
      data: { marketingType: '0', activityId: 1 },
      name: '新人0元购',
      imageUrl: bannerPicture('wrapped-gift', '新人0元购', 270),
      desc: '首单免费拿',
    },
    {
      type: 3,
      data: { marketingType: 1, activityId: 1 },
      name: '超级补贴',
      imageUrl: bannerPicture('money-bag', '超级补贴', 270),
      desc: '限时限量',
    },
  ],
  'POST /api/allianceActivity/getPageByKeywords': ({ body }) =>
    paged(
      dated()
        .filter(({ title = '' }) => title.includes(body.queryParams?.keywords ?? ''))
        // The height of the frames in which the app shows them.
        .map((activity) => ({ ...activity, coverImage: activity.coverImage?.replace('height=360', 'height=408') })),
      body,
    ),
  'POST /api/allianceActivity/getPageByDate': ({ body }) =>
    paged(withSmallCovers(onDay(body.queryParams?.date ?? '')), body),
  'POST /api/allianceActivity/getActivityCountByMonth': ({ body }) => {
    const first = dayjs(body.month)
    const days = Array.from({ length: first.daysInMonth() }, (_, place) => first.add(place, 'day').format('YYYY-MM-DD'))
    return { data: Object.fromEntries(days.map((day) => [day, onDay(day).length])) }
  },
  'POST /api/allianceActivity/getActivityDetailV2': ({ body }) => activityById(body.id),
  'POST /api/allianceActivity/getActivityIdByCode': ({ body }) =>
    activities.find(({ code }) => code === body.activityCode)?.id ?? fail(1004, '活动不存在'),
  'POST /api/allianceActivity/getConfig': ({ body }) => lifePage(body.route),
  /** Returns the address for a banner whose link has to be requested from the gateway. */
  'POST /api/davEvo/orderFoodEntrance': () => ({ url: '/sample/venue?title=点餐' }),
})
