import type { SharePageInfo } from '@/base/sharePresets'
import { commandPageLink, opensByCommand } from '@/common/goods/dealLinks'
import { type AllianceActivity, getActivityDetailV2, getActivityIdByCode } from '@/common/service/allianceActivity'
import type { SharedActivity } from '@/components/activity/activityMaterial'
import { useVidozaroStore } from '@/store/modules/vidozaro'
import { douyinMallCard, feizhuTravelCard, jdTakeoutCard } from './lifeCards'

type Query = Readonly<Record<string, string | undefined>>

const activityOf = async (id: number | string) => (await getActivityDetailV2({ channel: 0, id })).data
export async function activityByCode(activityCode: string) {
  const { data: id } = await getActivityIdByCode({ activityCode })
  return activityOf(id)
}

async function findActivity({ id = '', source }: Query): Promise<AllianceActivity | null> {
  switch (source) {
    case 'jdwm':
      return jdTakeoutCard
    case 'dyms':
      return douyinMallCard
    case 'mttg':
      return activityByCode('MEITUAN_GROUP_BUY')
    case 'fzlx':
      return { ...feizhuTravelCard, recommendList: (await activityByCode('FEIZHU_TRAVEL'))?.recommendList }
    default:
      return activityOf(id)
  }
}

/**
 * Loads the activity for the page, by its id or by the preset in `source`. Resolves with undefined if there is none.
 */
export async function loadActivity(query: Query): Promise<SharedActivity | undefined> {
  const activity = await findActivity(query)
  if (!activity) return
  const { id, title, description: summary, coverImage: linkImage } = activity
  const pageInfo: SharePageInfo = { pages: '/pages/life/transfer', id, source: query.source }
  return { ...activity, title, summary, linkImage, pageInfo }
}

const sharedAsPage = ['TAOBAO', 'ELEME', 'DOUYIN']

/**
 * The links for sharing a converted activity. If only the platform's app can open its link, the link to our
 * own page is shared instead.
 */
export async function linksToShare(activity: SharedActivity): Promise<Pick<SharedActivity, 'href' | 'kzUrl'>> {
  const { allianceType = '', convertedUrl = '', pageInfo } = activity
  const isCommand = allianceType === 'MEITUAN' && convertedUrl !== '' && !convertedUrl.startsWith('http')
  const sharesOwnPage = isCommand || sharedAsPage.includes(allianceType)
  const [href, kzUrl] = await Promise.all([
    sharesOwnPage ? useVidozaroStore().setKzLinkUrl(pageInfo) : convertedUrl,
    opensByCommand(activity) ? commandPageLink(activity.title, activity) : undefined,
  ])
  return { href, kzUrl }
}

/** Returns a function that runs `work` only once, and again only after a failure. */
export function runOnce<T>(work: () => Promise<T>): () => Promise<T> {
  let running: Promise<T> | undefined
  return () => {
    running ??= work().catch((error) => {
      running = undefined
      throw error
    })
    return running
  }
}
