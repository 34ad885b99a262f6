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

/** For what pages over this one change: it is loaded anew when this one shows again, and once more where a change ends only after that. */
export function followChanges(settings: { answer?: unknown; load(options: { keep: boolean }): Promise<void> }): void {
  const reload = () => settings.load({ keep: true })
  onShow(() => {
    if (settings.answer) void reload()
  })
  // Also during the first load: its answer may be from before the change.
  onScopeDispose(bus.on('cloud-device:changed', reload))
}
