import { get, query } from '@/common/service/client'
import { storage } from '@/platform/storage'
import { useUserStore } from '@/store/modules/user'

/** Loads the contact of the user's superior, who is the person that invited them. */
export const getSuperiorContact = () =>
  query<{ wechatId?: string; wechatImage?: string } | null>('/api/user/getSuperiorContact')
export const getMentorWeChat = () => get<{ mentorWeChat?: string } | null>('/api/homePage/getMentorWeChat')

// Stores for each user whether the popup with the superior's contact may still show.
const key = 'individualPopupIsShow'
interface PopupState {
  userId: string
  isShow: boolean
}
const popupStates = (): PopupState[] => {
  const stored = storage.get(key)
  return Array.isArray(stored) ? stored.filter((state) => state?.userId) : []
}

export function isPopupWanted(): boolean {
  const { userId } = useUserStore().userInfo
  return popupStates().find((state) => state.userId === userId)?.isShow ?? true
}

export function savePopupState(isShow: boolean): void {
  const { userId } = useUserStore().userInfo
  if (userId) storage.set(key, [...popupStates().filter((state) => state.userId !== userId), { userId, isShow }])
}
