import { isOffline } from '@/common/phone/isOffline'
import { refusalOf } from '@/common/service/client'
import { explain, showLoading, toast } from '@/router'

interface MoneyMove {
  /** What the user is doing, as the app's messages call it: "提现". */
  what: string
  /** The text of the loading overlay. */
  title: string
  /** The page where the user can check the result, and a function that opens it. */
  records: { name: string; open: () => Promise<unknown> }
  /** Called if the request has succeeded or may have. The user's input is no longer needed then. */
  sent?: () => void
  /**
   * Called if the gateway has refused the request. The data on the page may be outdated, but the
   * user's input is still needed.
   */
  refused?: () => void
}

/**
 * Sends a payment, a withdrawal or another request that moves money. Resolves with the response, or with undefined if
 * the request has failed and the user has been notified. If the response is lost, the money may have been moved: the
 * page where the user can check that opens, and they aren't offered a second try. Another user who has signed in
 * meanwhile sees nothing of it.
 */
export async function moveMoney<Reply>(
  send: () => Promise<Reply>,
  { what, title, records, sent, refused }: MoneyMove,
): Promise<Reply | undefined> {
  // The user must see the result, so they can't leave before.
  const loading = showLoading(title, { back: 'locked' })
  try {
    if (await loading.until(isOffline())) {
      toast('网络连接失败')
      return
    }
    const response = await loading.until(send())
    sent?.()
    return response
  } catch (reason) {
    if (loading.left) return
    const refusal = refusalOf(reason)
    if (refusal) {
      // Replaces the request client's toast. If the gateway gives no reason, this text at least names what has failed.
      toast(refusal.hint || refusal.msg || `${what}失败，请重试`)
      refused?.()
      return
    }
    sent?.()
    await records.open()
    const content = `网络异常，暂时无法确认${what}是否成功。请在${records.name}中查看，确认之前请勿重复${what}。`
    void explain(content, { title: `${what}结果待确认` })
  } finally {
    loading.hide()
  }
}
