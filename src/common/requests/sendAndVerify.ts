import { HandledError } from '@/base/handledError'
import { rememberUser } from '@/base/rememberUser'
import { isOffline } from '@/common/phone/isOffline'
import { refusalOf } from '@/common/service/client'
import { toast } from '@/router'
import { showFailure } from './showFailure'

/**
 * Sends a request that changes something. If the response is lost, `isDone` checks whether the change was made anyway,
 * and this resolves if it was. Otherwise the user sees a toast, unless they have signed out meanwhile, and this rejects
 * like the request. If `isDone` rejects, the toast says that the result is unknown. `send` must pass
 * `handlesNetworkError`, so that the request client doesn't show a toast for a lost response.
 */
export async function sendAndVerify(send: () => Promise<unknown>, isDone: () => Promise<boolean>): Promise<void> {
  const isSameUser = rememberUser()
  // If the request never leaves the phone, the change certainly isn't made.
  if (await isOffline()) {
    toast('网络连接失败')
    throw new HandledError('The phone is offline')
  }
  try {
    await send()
  } catch (reason) {
    const mayBeDone = !refusalOf(reason) && isSameUser()
    // Undefined if the check fails as well.
    const wasDone = mayBeDone ? await isDone().catch(() => undefined) : false
    if (wasDone) return
    if (!isSameUser()) throw reason
    if (wasDone === undefined) toast('网络异常，暂时无法确认是否成功，请稍后查看')
    else showFailure(reason)
    throw reason
  }
}
