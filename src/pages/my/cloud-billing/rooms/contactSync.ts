import { useDebounceFn } from '@vueuse/core'
import { reactive, ref } from 'vue'
import { toast } from '@/router'
import { syncContact } from './groupRequests'

/** Makes the device load its WeChat contacts again, a second after the last tap, and then calls `after`. */
export function useContactSync(after?: () => unknown) {
  const busy = ref(false)
  const send = useDebounceFn(async () => {
    try {
      if ((await syncContact()).result) toast('同步成功')
    } catch {
      // The request client has already shown the error.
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
