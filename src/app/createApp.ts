import { createPinia } from 'pinia'
import { type App, createApp as createVueApp } from 'vue'
import Root from '@/App.vue'
import { registerGlobalComponents } from '@/components/global'
import { onBackground, onForeground } from '@/platform/lifecycle'
import { setForeground } from '@/router'
import { registerPopup } from '@/router/registerPopup'
import { useAppStore } from '@/store/modules/app'
import { persistence } from '@/store/persistence'
import { resetUserStores } from '@/store/resetUserStores'
import { installRouterGuard } from './guard'
import { forwardLostTouches } from './lostTouches'
import { bindMiddleButton } from './middleButton'
import { watchMissingPictures } from './missingPictures'
import { connectSession } from './session'
import { followSession } from './sessionEvents'

export function createApp(): App {
  const app = createVueApp(Root)
  registerGlobalComponents(app)
  registerPopup(app)
  app.use(createPinia().use(persistence).use(resetUserStores))
  connectSession()
  followSession()
  installRouterGuard()
  onForeground(() => setForeground(true))
  onBackground(() => setForeground(false))
  watchMissingPictures()
  forwardLostTouches()
  // Usually, `app.ts` watches the network. But if the phone goes offline during the start, `app.ts` can't load until
  // the network is back, and would miss its return.
  addEventListener('online', () => useAppStore().setNetworkChange(true), { once: true })
  // The button is already on the first page, where it may be tapped before `app.ts` has run the launch.
  bindMiddleButton()
  return app
}
