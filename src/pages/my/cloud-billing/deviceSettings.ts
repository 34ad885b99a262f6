import { promiseTimeout } from '@vueuse/core'
import { onScopeDispose } from 'vue'
import { bus } from '@/base/bus'
import { useAnswer } from '@/common/answers/answer'
import { takeTurns } from '@/common/answers/takeTurns'
import { showLoading, toast } from '@/router'

/** The requests: a change goes on when the user goes back from it, and what he opens next is read once that has ended. */
export const inTurn = takeTurns()
/** Each with the reading that follows it: the next one may build on what that shows, as where a word is added to a list. */
const changes = takeTurns()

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
  const reload = () => settings.load({ keep: true })
  onScopeDispose(bus.on('cloud-device:switched', () => settings.load()))
  return Object.assign(settings, { reload })
}

/**
 * Sends a change of the device's settings at once, and answers whether it was saved while he waited. What shows is loaded anew in every
 * case: after a refusal or a lost answer nobody knows how things stand.
 */
export function saveChange(
  send: () => Promise<unknown>,
  { text = '正在保存', done = '更新成功', reload }: { text?: string; done?: string; reload?: () => unknown } = {},
): Promise<boolean> {
  // A sheet keeps what he has typed.
  const loading = showLoading(text, { back: 'stays' })
  return changes(async () => {
    // What he has left before its turn is never sent.
    if (loading.left) return false
    const sent = inTurn(send)
    const shown = sent.finally(() => reload?.())
    try {
      await loading.until(sent)
      // Until then the button that he has tapped is busy: his next tap, as on another word, would be lost.
      await loading.until(shown)
      if (done) toast(done)
      return true
    } catch (reason) {
      if (reason instanceof Error) throw reason
      return false
    } finally {
      loading.hide()
      // Who has pressed back meanwhile sees how it ends, too.
      await shown.catch(() => {})
    }
  })
}
