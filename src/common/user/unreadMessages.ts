import { ref } from 'vue'
import { trackLatestRequest } from '@/common/requests/trackLatestRequest'
import { type MessageCategory, queryUserTypeMessages } from '@/common/service/messages'
import { useUserStore } from '@/store/modules/user'

export const unreadOf = (categories: readonly MessageCategory[]): number =>
  categories.reduce((sum, { unreadCount }) => sum + (Number(unreadCount) || 0), 0)

/**
 * The number of the user's unread messages. Call `load` whenever the page is shown. A failure keeps the previous
 * number and shows no toast.
 */
export function useUnreadMessages() {
  const unread = ref(0)
  const requests = trackLatestRequest()
  const count = async (): Promise<number> => unreadOf((await queryUserTypeMessages({ isQuiet: true })).data ?? [])

  async function load(): Promise<void> {
    const isLatest = requests.start()
    const found = useUserStore().isLogin ? await count().catch(() => unread.value) : 0
    if (isLatest()) unread.value = found
  }
  function forget(): void {
    requests.cancel()
    unread.value = 0
  }
  return { unread, load, forget }
}
