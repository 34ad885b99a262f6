import { onScopeDispose } from 'vue'
import { bus } from '@/base/bus'
import { useAnswer } from '@/common/answers/answer'
import { takeTurns } from '@/common/answers/takeTurns'
import { showLoading, toast } from '@/router'

/** A change goes on when the user goes back from it: what he opens next is read, and changed, once that has ended. */
const inTurn = takeTurns()

/**
 * What a page shows of the current device: `const settings = useDeviceSettings(read)`. It is never older than the last change, and is read
 * anew by itself once another device is the current one. `settings.reload()` leaves what is known until the new answer is there.
 */
export function useDeviceSettings<Answer>(read: () => Promise<Answer>) {
  const settings = useAnswer(async () => {
    await inTurn()
    return read()
  })
  onScopeDispose(bus.on('cloud-device:switched', () => settings.load()))
  return Object.assign(settings, { reload: () => settings.load({ keep: true }) })
}

/**
 * Sends a change of the device's settings at once, and answers whether it was saved. What shows is loaded anew in every case: after a
 * refusal or a lost answer nobody knows how things stand.
 */
export async function saveChange(
  send: () => Promise<unknown>,
  { text = '正在保存', done = '更新成功', reload }: { text?: string; done?: string; reload?: () => unknown } = {},
): Promise<boolean> {
  // A sheet keeps what he has typed.
  const loading = showLoading(text, { back: 'stays' })
  const sent = inTurn(async () => {
    // What he has left before its turn is never sent.
    if (loading.left) throw { errMsg: 'loading:left' }
    await send()
  })
  try {
    await loading.until(sent).finally(() => loading.hide())
    if (done) toast(done)
    return true
  } catch (reason) {
    if (reason instanceof Error) throw reason
    return false
  } finally {
    // Who has pressed back meanwhile sees how it ends, too.
    await sent.catch(() => {})
    await reload?.()
  }
}
