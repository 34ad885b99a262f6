import { sameUser } from '@/base/sameUser'
import { isOffline } from '@/common/phone/isOffline'
import { refusalOf } from '@/common/service/client'
import { toast } from '@/router'
import { tellFailure } from './tellFailure'

/**
 * Sends a change whose answer can get lost: `isDone` then looks whether it has been made all the same, and it goes on as after an
 * answer. Tells the user of all else, but nobody who comes after him, and rejects as the request did. That is sent with `isLossTold`.
 */
export async function sureOf(send: () => Promise<unknown>, isDone: () => Promise<boolean>): Promise<void> {
  const isHere = sameUser()
  // What never leaves the phone is in no doubt.
  if (await isOffline()) {
    toast('网络连接失败')
    throw { errMsg: 'request:offline' }
  }
  try {
    await send()
  } catch (reason) {
    const answer = refusalOf(reason) || !isHere() ? false : await isDone().catch(() => undefined)
    if (answer) return
    if (!isHere()) throw reason
    if (answer === undefined) toast('网络异常，暂时无法确认是否成功，请稍后查看')
    else tellFailure(reason)
    throw reason
  }
}
