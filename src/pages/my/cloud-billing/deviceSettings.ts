import { promiseTimeout } from '@vueuse/core'
import { getCurrentScope, onScopeDispose } from 'vue'
import { bus } from '@/base/bus'
import { useAnswer } from '@/common/answers/answer'
import { takeTurns } from '@/common/answers/takeTurns'
import { showLoading, toast } from '@/router'

/** The changes: one goes on when the user goes back from it, and what he opens next is read once it has ended. */
export const inTurn = takeTurns()

/** Another device is the current one: what a page knows or lists of the former no longer holds. */
export const onOtherDevice = (renew: () => unknown) => onScopeDispose(bus.on('cloud-device:switched', renew))

/**
 * What a page shows of the current device: `const settings = useDeviceSettings(read)`. It waits for a change that is being saved, and is read
 * anew by itself once another device is the current one. `settings.reload()` leaves what is known until the new answer is there.
 * `isForm`: what the user types there stays on the page until he saves it.
 */
export function useDeviceSettings<Answer>(read: () => Promise<Answer>, { isForm = false } = {}) {
  const settings = useAnswer(async () => {
    const ended = inTurn()
    // A change may hang for a minute. Other pages then show how things stand, and once more when it has ended: that would empty a form.
    if (isForm) await ended
    else if (!(await Promise.race([ended.then(() => true), promiseTimeout(8000)]))) ended.then(reload, () => {})
    return read()
  })
  const scope = getCurrentScope()!
  // Of a page that he has left, his next one would tell that this failed, or even the next user's.
  const reload = async () => {
    if (scope.active) await settings.load({ keep: true })
  }
  onOtherDevice(() => settings.load())
  return Object.assign(settings, { reload })
}

/**
 * Sends a change of the device's settings at once, and answers whether it was saved while he waited. `reload` loads anew what shows,
 * in every case: after a refusal or a lost answer nobody knows how things stand. It never fails.
 * A `send` that replaces a whole list reads that first: what shows may be older. But it loads no `useDeviceSettings`, which wait for it.
 */
export async function saveChange(
  send: () => Promise<unknown>,
  { text = '正在保存', done = '更新成功', reload }: { text?: string; done?: string; reload?: () => unknown } = {},
): Promise<boolean> {
  // A sheet keeps what he has typed.
  const loading = showLoading(text, { back: 'stays' })
  // What he has left before its turn is never sent.
  const sent = inTurn(async () => (loading.left ? Promise.reject({ errMsg: 'loading:left' }) : send()))
  const show = () => reload?.()
  const shown = sent.then(show, show)
  try {
    await loading.until(sent)
    // Else he could open a form with what it held before the change, and save that over it.
    await loading.until(shown)
    if (done) toast(done)
    return true
  } catch (reason) {
    if (reason instanceof Error) throw reason
    return false
  } finally {
    loading.hide()
  }
}
