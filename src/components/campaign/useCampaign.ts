import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import { latest } from '@/common/answers/latest'
import { sureOf } from '@/common/answers/sureOf'
import { useCloseSoon } from '@/common/navigation/doneAndBack'
import { pageOf, usePagination } from '@/common/paging'
import type { CampaignDetail, CampaignQuery } from '@/common/service/campaigns'
import type { ApiResponse } from '@/common/service/client'
import type { ListAnswer, ListRequest } from '@/common/service/lists'
import { refuse, useTapAction } from '@/common/taps/tapAction'
import { loadOnReturn } from '@/components/list/loadOnReturn'
import { onShow, toast, usePage } from '@/router'
import { useUserStore } from '@/store/modules/user'
import { campaignPhase, isRegistered, registrationOf } from './campaignRules'
import { loadHorseRacingStyle, type TitleStyles, titleStyles } from './horseRaceCoverStyle'

/** Which campaign the page was opened for. Without one, 0: the page says so and closes. */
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
  getRankPage?: (body: ListRequest) => Promise<ApiResponse<ListAnswer<Row> | null>>
  /** Some have one only in some of their forms. */
  hasRanking?: (detail: Detail) => boolean
  /** Sent with `isLossTold`. */
  register?: (body: CampaignQuery) => Promise<unknown>
  /** What else has to be there before the page shows. Never fails. */
  beside?: () => Promise<unknown>
}

/** What the pages of all campaigns do: load the one they were opened for, tell how it stands, register, rank. Shown by `CampaignPage`. */
export function useCampaign<Detail extends CampaignDetail, Row = never>(requests: CampaignRequests<Detail, Row>) {
  const { get, getRankPage, hasRanking = () => true, register: send, beside } = requests
  const closeSoon = useCloseSoon()
  const activityId = useActivityId()

  const detail = shallowRef<Detail>()
  const styles = shallowRef<TitleStyles>({})
  const isLoading = ref(activityId > 0)

  /** Of the last look: a page that was opened early goes with the time. */
  const now = ref(Date.now())
  const look = () => {
    now.value = Date.now()
  }
  onShow(look)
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

  const ask = latest()
  let isOpen = true
  // What nobody waits for any more isn't sent: its failure would be told on the next page.
  onScopeDispose(() => {
    isOpen = false
    ask()
  })
  /** Never fails. What is shown stays until the new answer is there; a page that has nothing to show closes. */
  async function load(): Promise<void> {
    if (!activityId) return
    const isLatest = ask()
    isLoading.value = !detail.value
    try {
      const [{ data }, { topStyle }] = await Promise.all([get({ activityId }), loadHorseRacingStyle(), beside?.()])
      if (!isLatest()) return
      if (!data) toast('活动不存在')
      else {
        const isFirst = !detail.value
        detail.value = data
        styles.value = titleStyles(data.innerCustomStyle, topStyle)
        look()
        if (isFirst) void ranking.value?.refresh()
      }
    } catch {
      // The client has said why.
    }
    if (!isLatest()) return
    isLoading.value = false
    // Beneath the login page it waits for its user.
    if (!detail.value && useUserStore().isLogin) void closeSoon()
  }
  loadOnReturn(() => activityId > 0 && !detail.value && !isLoading.value, load)

  const register = useTapAction(async () => {
    look()
    const { refusal } = registration.value
    if (refusal || !send) return refuse(refusal)
    const isDone = async () => isRegistered((await get({ activityId })).data)
    await sureOf(() => send({ activityId }), isDone)
    toast('报名成功')
    if (!isOpen) return
    detail.value = { ...detail.value!, registerStatus: 1, registerStatusDesc: '' }
    await load()
    void ranking.value?.refresh()
  })

  return { activityId, detail, styles, isLoading, phase, registration, register, ranking, load }
}
