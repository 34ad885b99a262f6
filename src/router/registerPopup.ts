import type { App } from 'vue'
import AppPopup from './popup.vue'

declare module 'vue' {
  interface GlobalComponents {
    AppPopup: typeof AppPopup
  }
}

export function registerPopup(app: App): void {
  app.component('AppPopup', AppPopup)
}
