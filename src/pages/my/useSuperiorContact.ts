import { promiseTimeout } from '@vueuse/core'
import { ref } from 'vue'
import { latest } from '@/common/answers/latest'
import { continuePopupQueue, initPopups } from '@/common/popups'
import { usePage } from '@/router'
import { usePopupStore } from '@/store/modules/popup'
import { useUserStore } from '@/store/modules/user'
import { getSuperiorContact, isPopupWanted } from './contacts'

/**
 * A new promoter first sees whom to ask: the contact of who invited him. The operators' popups wait until that one is closed, or
 * known not to be due.
 */
export function useSuperiorContact() {
  const page = usePage()
  const popup = usePopupStore()
  const isOpen = ref(false)
  const ask = latest()

  function finishIndividualPopupStage(): void {
    popup.setIndividualPopupIsShowEnd(true)
    continuePopupQueue()
    if (!popup.myPopupIsInit) setTimeout(initPopups, 200)
  }

  /** On each show of the page. */
  async function loadSuperiorContact(): Promise<void> {
    if (isOpen.value) return
    const isLatest = ask()
    const user = useUserStore()
    const isNew = Number(user.userInfo.levelId) === 1
    if (isNew && !popup.individualPopupIsInit) {
      popup.setIndividualPopupIsInit(true)
      popup.setIndividualPopupIsShow(isPopupWanted())
      popup.setIndividualPopupIsShowEnd(false)
    }
    await promiseTimeout(100)
    if (!isLatest()) return
    const contact = await getSuperiorContact().then(
      ({ data }) => (data?.wechatId || data?.wechatImage ? data : null),
      () => null,
    )
    if (!isLatest()) return
    if (contact) user.setIndividualInfo(contact)
    // Whoever has left the page meanwhile sees it when he comes back.
    if (!contact || !isNew || !popup.individualPopupIsShow || !page.shown) return finishIndividualPopupStage()
    popup.setIndividualPopupIsShowEnd(false)
    isOpen.value = true
  }

  /** `isDone`: else the user has gone to add his superior, and the other popups wait until he comes back. */
  function closeIndividual(isDone: boolean): void {
    isOpen.value = false
    if (isDone) finishIndividualPopupStage()
    else popup.setIndividualPopupIsShowEnd(true)
  }

  /** The user has signed out. */
  function forget(): void {
    ask()
    isOpen.value = false
  }

  return { isOpen, loadSuperiorContact, closeIndividual, forget }
}
