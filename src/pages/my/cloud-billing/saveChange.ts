import { onScopeDispose } from 'vue'
import { bus } from '@/base/bus'
import { onShow, showLoading, toast } from '@/router'

/**
 * Sends a change of the device's settings at once, and answers whether it was saved. What shows is loaded anew in every case: after a
 * refusal or a lost answer nobody knows how things stand.
 */
export async function saveChange(
  send: () => Promise<unknown>,
  { text = '正在保存', done = '更新成功', reload }: { text?: string; done?: string; reload?: () => unknown } = {},
): Promise<boolean> {
  const loading = showLoading(text)
  const sent = send()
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
    if (loading.left) bus.emit('cloud-device:changed')
    await reload?.()
  }
}

/** For what pages over this one change: `load` runs when this one shows again, and once more where a change ends only after that. */
export function followChanges(load: () => unknown): void {
  onShow(load)
  onScopeDispose(bus.on('cloud-device:changed', load))
}
