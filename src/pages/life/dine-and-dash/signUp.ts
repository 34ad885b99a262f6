import { rememberUser } from '@/base/rememberUser'
import { showFailure } from '@/common/requests/showFailure'
import { post, refusalOf } from '@/common/service/client'
import { explain, nav, showLoading, toast } from '@/router'
import { useLifeStore } from '@/store/modules/life'

export const isTelephone = (text: string): boolean => /^1\d{10}$/.test(text)

const submitBwcSignup = (body: { planId: string; telephone: string; mapLat: string; mapLon: string }) =>
  post<{ signupId?: number | string } | null>('/api/bwc/signup', body, { handlesNetworkError: true })

/**
 * Signs the user up for a plan and opens the page of the sign-up. With `fromDetail`, that page replaces the plan's own
 * page. Rejects if the request fails, and then everything that shows sign-ups reloads. The request is never sent twice.
 */
export async function signupBwcPlan(plan: {
  planId?: number | string | null
  telephone: string
  fromDetail: boolean
}): Promise<void> {
  const life = useLifeStore()
  const telephone = plan.telephone.trim()
  const { latitude: mapLat, longitude: mapLon } = life.locationInfo ?? {}
  if (!plan.planId) return toast('缺少活动ID')
  if (!isTelephone(telephone)) return toast('请输入正确的手机号')
  if (!mapLat || !mapLon) return toast('请先获取位置信息')

  const page = nav.topKey()
  const isSameUser = rememberUser()
  const loading = showLoading('报名中...')
  const sent = submitBwcSignup({ planId: String(plan.planId), telephone, mapLat, mapLon })
  // The outcome also shows if the user has gone back in the meantime.
  sent.catch((reason) => {
    if (!isSameUser()) return
    if (refusalOf(reason)) showFailure(reason)
    // This is a dialog because a toast would be replaced if one of the reloads below fails, too.
    else void explain('报名可能已成功，请到报名记录查看')
  })
  try {
    const { data } = await loading.until(sent)
    if (!data?.signupId) return toast('报名失败')
    if (nav.topKey() === page) {
      const query = { signupId: data.signupId }
      if (plan.fromDetail) await nav.redirect('/pages/life/dine-and-dash/order-detail', query)
      else await nav.push('/pages/life/dine-and-dash/order-detail', query)
    }
    // This comes last because the dine-and-dash page only updates at once if no other page covers it.
    life.markBwcListDirty()
  } catch (reason) {
    // After a refusal, the app has shown an outdated state. Without a response, the sign-up may still have succeeded.
    // This waits for the outcome even if the user has gone back.
    void sent.then(life.markBwcListDirty, life.markBwcListDirty)
    throw reason
  } finally {
    loading.hide()
  }
}
