import { useDebounceFn } from '@vueuse/core'
import { reactive, ref } from 'vue'
import { toast } from '@/router'
import { syncContact } from './groupRequests'

/** Has the device read its WeChat contacts anew, a second after the last tap; then `after` runs. */
export function useContactSync(after?: () => unknown) {
  const busy = ref(false)
  const send = useDebounceFn(async () => {
    try {
      if ((await syncContact()).result) toast('同步成功')
    } catch {
      // The client has said why.
    }
    await after?.()
    busy.value = false
  }, 1000)
  function start(): void {
    busy.value = true
    void send()
  }
  return reactive({ busy, start })
}
