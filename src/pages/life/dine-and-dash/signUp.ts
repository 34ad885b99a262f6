import { bus } from '@/base/bus'
import { sameUser } from '@/base/sameUser'
import { tellFailure } from '@/common/answers/tellFailure'
import { post, refusalOf } from '@/common/service/client'
import { explain, nav, showLoading, toast } from '@/router'
import { useLifeStore } from '@/store/modules/life'

export const isTelephone = (text: string): boolean => /^1\d{10}$/.test(text)

const submitBwcSignup = (body: { planId: string; telephone: string; mapLat: string; mapLon: string }) =>
  post<{ signupId?: number | string } | null>('/api/bwc/signup', body, { isLossTold: true })

/**
 * Takes one of a plan's places and opens the sign-up, from the plan's own page (`fromDetail`) in place of it. Rejects where that has
 * failed; whatever shows sign-ups then asks again. Nothing is sent twice.
 */
export async function signupBwcPlan(plan: { planId?: number | string | null; telephone: string; fromDetail: boolean }): Promise<void> {
  const life = useLifeStore()
  const telephone = plan.telephone.trim()
  const { latitude: mapLat, longitude: mapLon } = life.locationInfo ?? {}
  if (!plan.planId) return toast('缺少活动ID')
  if (!isTelephone(telephone)) return toast('请输入正确的手机号')
  if (!mapLat || !mapLon) return toast('请先获取位置信息')

  const askAgain = () => bus.emit('dine-and-dash:unsure')
  const page = nav.topKey()
  const isHere = sameUser()
  const loading = showLoading('报名中...')
  const sent = submitBwcSignup({ planId: String(plan.planId), telephone, mapLat, mapLon })
  // Also who has gone back is told.
  sent.catch((reason) => {
    if (!isHere()) return
    if (refusalOf(reason)) tellFailure(reason)
    // No toast: what is asked again would put its own failure in that one's place.
    else void explain('报名可能已成功，请到报名记录查看')
  })
  try {
    const { data } = await loading.until(sent)
    if (!data?.signupId) return toast('报名失败')
    life.markBwcListDirty()
    if (nav.topKey() !== page) return
    const query = { signupId: data.signupId }
    if (plan.fromDetail) await nav.redirect('/pages/life/dine-and-dash/order-detail', query)
    else await nav.push('/pages/life/dine-and-dash/order-detail', query)
  } catch (reason) {
    // Refused, it wasn't as the app has shown it; else it may have gone through.
    askAgain()
    if (loading.left) void sent.then(askAgain, askAgain)
    throw reason
  } finally {
    loading.hide()
  }
}
