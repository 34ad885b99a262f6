import { defineStore } from 'pinia'
import { nav } from '@/router'

export const usePopupStore = defineStore('popup', {
  state: () => ({
    /** How many popups are open. */
    popupValue: 0,
    /**
     * The popups of the home tab have been put into the queue, so they aren't loaded again. The guide for new users
     * also sets this, to keep them from opening. `myPopupIsInit` is the same for the my tab.
     */
    homePopupIsInit: false,
    myPopupIsInit: false,
    /**
     * The my tab has checked whether it has to show the popup with the inviter's contact. The next two fields
     * are about the same popup.
     */
    individualPopupIsInit: false,
    /** The popup has to open as soon as the contact has loaded. */
    individualPopupIsShow: false,
    /** The popup was closed or isn't needed, so other popups may open. */
    individualPopupIsShowEnd: true,
    /** The clipboard contains a purchase text that the user still needs, so it must not be cleared. */
    isNotClearClipboard: false,
  }),
  actions: {
    /** While this returns true, no other popup opens and the clipboard isn't read. */
    isPopupActive(): boolean {
      return this.popupValue !== 0 || nav.pages().some(({ route }) => route.startsWith('pages/full-screen/'))
    },
    setPopupValue(value: number) {
      this.popupValue = Math.min(Math.max(value, 0), 8)
    },
    setHomePopupIsInit(value: boolean) {
      this.homePopupIsInit = value
    },
    setMyPopupIsInit(value: boolean) {
      this.myPopupIsInit = value
    },
    setIndividualPopupIsInit(value: boolean) {
      this.individualPopupIsInit = value
    },
    setIndividualPopupIsShow(value: boolean) {
      this.individualPopupIsShow = value
    },
    setIndividualPopupIsShowEnd(value: boolean) {
      this.individualPopupIsShowEnd = value
    },
    setIsNotClearClipboard(value: boolean) {
      this.isNotClearClipboard = value
    },
  },
})
