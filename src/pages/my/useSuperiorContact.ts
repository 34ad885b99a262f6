import { promiseTimeout } from '@vueuse/core'
import { ref } from 'vue'
import { continuePopupQueue, initPopups } from '@/common/popups'
import { trackLatestRequest } from '@/common/requests/trackLatestRequest'
import { usePage } from '@/router'
import { usePopupStore } from '@/store/modules/popup'
import { useUserStore } from '@/store/modules/user'
import { getSuperiorContact, isPopupWanted } from './contacts'

/**
 * Shows new promoters the contact of the person who invited them, so that they know whom to ask. The operators' popups
 * wait until this popup is closed, or until it is known that it won't show.
 */
export function useSuperiorContact() {
  const page = usePage()
  const popup = usePopupStore()
  const isOpen = ref(false)
  const requests = trackLatestRequest()

  function finishIndividualPopupStage(): void {
    popup.setIndividualPopupIsShowEnd(true)
    continuePopupQueue()
    if (!popup.myPopupIsInit) setTimeout(initPopups, 200)
  }

  /** Call this each time the page is shown. */
  async function loadSuperiorContact(): Promise<void> {
    if (isOpen.value) return
    const isLatest = requests.start()
    const user = useUserStore()
    const isNew = Number(user.userInfo.levelId) === 1
    if (isNew && !popup.individualPopupIsInit) {
      popup.setIndividualPopupIsInit(true)
      popup.setIndividualPopupIsShow(isPopupWanted())
      popup.setIndividualPopupIsShowEnd(false)
    }
    await promiseTimeout(100)
    if (!isLatest()) return
    const reply = await getSuperiorContact().catch(() => undefined)
    if (!isLatest()) return
    const data = reply?.data
    const contact = data?.wechatId || data?.wechatImage ? data : undefined
    if (contact) user.setIndividualInfo(contact)
    // Users who have left the page in the meantime see the popup when they return.
    if (!contact || !isNew || !popup.individualPopupIsShow || !page.shown) return finishIndividualPopupStage()
    popup.setIndividualPopupIsShowEnd(false)
    isOpen.value = true
  }

  /** `isDone` is false if the user went on to add their superior. The other popups then wait until the user returns. */
  function closeIndividual(isDone: boolean): void {
    isOpen.value = false
    if (isDone) finishIndividualPopupStage()
    else popup.setIndividualPopupIsShowEnd(true)
  }

  /** Call this when the user has signed out. */
  function forget(): void {
    requests.cancel()
    isOpen.value = false
  }

  return { isOpen, loadSuperiorContact, closeIndividual, forget }
}
