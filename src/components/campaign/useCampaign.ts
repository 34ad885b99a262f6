import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import { useCloseSoon } from '@/common/navigation/doneAndBack'
import { pageOf, usePagination } from '@/common/paging'
import { sendAndVerify } from '@/common/requests/sendAndVerify'
import { trackLatestRequest } from '@/common/requests/trackLatestRequest'
import type { CampaignDetail, CampaignQuery } from '@/common/service/campaigns'
import type { ApiResponse } from '@/common/service/client'
import type { ListReply, ListRequest } from '@/common/service/lists'
import { refuse, useTapAction } from '@/common/taps/tapAction'
import { useRetryOnReturn } from '@/components/list/useRetryOnReturn'
import { onShow, toast, usePage } from '@/router'
import { useUserStore } from '@/store/modules/user'
import { campaignPhase, isRegistered, registrationOf } from './campaignRules'
import { loadHorseRacingStyle, type TitleStyles, titleStyles } from './horseRaceCoverStyle'

/** Returns the campaign's id from the page's query. If it is missing, returns 0, shows a toast and closes the page. */
export function useActivityId(): number {
  const activityId = Number(usePage().query.activityId) || 0
  const closeSoon = useCloseSoon()
  if (!activityId) {
    toast('活动ID缺失')
    void closeSoon()
  }
  return activityId
}

interface CampaignRequests<Detail extends CampaignDetail, Row> {
  get: (body: CampaignQuery) => Promise<ApiResponse<Detail>>
  getRankPage?: (body: ListRequest) => Promise<ApiResponse<ListReply<Row> | null>>
  /** For campaigns that have a ranking only in some of their variants. By default, all have one. */
  hasRanking?: (detail: Detail) => boolean
  /** Its request needs the option `handlesNetworkError`, because `sendAndVerify` handles a lost response. */
  register?: (body: CampaignQuery) => Promise<unknown>
  /**
   * Loads other data that the page needs before it can show. It must not reject, because the campaign
   * would count as failed, too.
   */
  alsoLoad?: () => Promise<unknown>
}

/**
 * The logic of all campaign pages: loads the campaign, its phase, registration and ranking.
 * `CampaignPage` displays them.
 */
export function useCampaign<Detail extends CampaignDetail, Row = never>(requests: CampaignRequests<Detail, Row>) {
  const { get, getRankPage, hasRanking = () => true, register: send, alsoLoad } = requests
  const closeSoon = useCloseSoon()
  const activityId = useActivityId()

  const detail = shallowRef<Detail>()
  const styles = shallowRef<TitleStyles>({})
  const isLoading = ref(activityId > 0)

  /**
   * Updated each time the page shows or loads. Otherwise a page that was opened early would never notice that
   * the campaign has started.
   */
  const now = ref(Date.now())
  const updateNow = () => {
    now.value = Date.now()
  }
  onShow(updateNow)
  const phase = computed(() => campaignPhase(detail.value?.startTime, detail.value?.endTime, now.value))
  const registration = computed(() => registrationOf(detail.value ?? { id: activityId }, now.value))

  const rows =
    getRankPage &&
    usePagination((body: ListRequest) => getRankPage(body).then(pageOf), {
      pageSize: 10,
      endsOn: 'shortPage',
      params: { queryParams: { activityId } },
    })
  const ranking = computed(() => (detail.value && hasRanking(detail.value) ? rows : undefined))

  const loads = trackLatestRequest()
  let isOpen = true
  // After the page has closed, it sends no more requests: their error messages would appear on the next page.
  onScopeDispose(() => {
    isOpen = false
    loads.cancel()
  })
  /**
   * Never rejects. Keeps showing the previous data until the response arrives. Closes the page if
   * there is nothing to show.
   */
  async function load(): Promise<void> {
    if (!activityId) return
    const isLatest = loads.start()
    isLoading.value = !detail.value
    try {
      const [{ data }, { topStyle }] = await Promise.all([get({ activityId }), loadHorseRacingStyle(), alsoLoad?.()])
      if (!isLatest()) return
      if (!data) toast('活动不存在')
      else {
        const isFirst = !detail.value
        detail.value = data
        styles.value = titleStyles(data.innerCustomStyle, topStyle)
        updateNow()
        if (isFirst) void ranking.value?.refresh()
      }
    } catch {
      // The request client has already shown the error.
    }
    if (!isLatest()) return
    isLoading.value = false
    // If the login page is on top, this page stays open and loads again after the login.
    if (!detail.value && useUserStore().isLogin) void closeSoon()
  }
  useRetryOnReturn(() => activityId > 0 && !detail.value && !isLoading.value, load)

  const register = useTapAction(async () => {
    updateNow()
    const { refusal } = registration.value
    if (refusal || !send) return refuse(refusal)
    const isDone = async () => isRegistered((await get({ activityId })).data)
    await sendAndVerify(() => send({ activityId }), isDone)
    toast('报名成功')
    if (!isOpen) return
    detail.value = { ...detail.value!, registerStatus: 1, registerStatusDesc: '' }
    await load()
    void ranking.value?.refresh()
  })

  return { activityId, detail, styles, isLoading, phase, registration, register, ranking, load }
}
