import { isOffline } from '@/common/phone/isOffline'
import { refusalOf } from '@/common/service/client'
import { explain, showLoading, toast } from '@/router'

interface MoneyMove {
  /** What the user does, in his words: "提现". */
  what: string
  /** What he reads meanwhile. */
  title: string
  /** Where he can see what became of it, and the way there. */
  records: { name: string; open: () => Promise<unknown> }
  /** It has gone out, or may have: what he typed for it has served. */
  sent?: () => void
  /** What he was shown may no longer hold; what he typed does. */
  refused?: () => void
}

/**
 * Sends a payment, a withdrawal or another thing that moves money. Answers what the gateway does; nothing where it didn't go through, and
 * the user has been told why. When the answer never comes it may have been done: he is then led to where he can see it, and isn't offered a
 * second try. Somebody else who signs in meanwhile hears nothing of it.
 */
export async function moveMoney<Answer>(
  send: () => Promise<Answer>,
  { what, title, records, sent, refused }: MoneyMove,
): Promise<Answer | undefined> {
  // He has to see how it ends.
  const loading = showLoading(title, { back: 'locked' })
  try {
    if (await loading.until(isOffline())) return void toast('网络连接失败')
    const answer = await loading.until(send())
    sent?.()
    return answer
  } catch (reason) {
    if (loading.left) return
    const refusal = refusalOf(reason)
    if (refusal) {
      // In place of what the client has told: where the gateway gives no reason, this names at least what has failed.
      toast(refusal.hint || refusal.msg || `${what}失败，请重试`)
      return void refused?.()
    }
    sent?.()
    await records.open()
    const content = `网络异常，暂时无法确认${what}是否成功。请在${records.name}中查看，确认之前请勿重复${what}。`
    void explain(content, { title: `${what}结果待确认` })
  } finally {
    loading.hide()
  }
}
