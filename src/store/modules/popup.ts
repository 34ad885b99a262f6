import { defineStore } from 'pinia'
import { nav } from '@/router'

export const usePopupStore = defineStore('popup', {
  state: () => ({
    /** How many popups are open, 0 to 8. */
    popupValue: 0,
    /** The popups of the home tab, of the my tab are queued. */
    homePopupIsInit: false,
    myPopupIsInit: false,
    /** The my tab has set up the user's own popup … */
    individualPopupIsInit: false,
    /** … it is due, once its contact is there … */
    individualPopupIsShow: false,
    /** … and it is closed, or isn't due. */
    individualPopupIsShowEnd: true,
    /** The clipboard holds a buy text that the user still needs. */
    isNotClearClipboard: false,
  }),
  actions: {
    /** While this is true no other popup opens, and the clipboard isn't read. */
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
