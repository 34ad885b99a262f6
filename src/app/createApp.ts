import { createPinia } from 'pinia'
import { type App, createApp as createVueApp } from 'vue'
import Root from '@/App.vue'
import { registerGlobalComponents } from '@/components/global'
import { onBackground, onForeground } from '@/platform/life'
import { setForeground } from '@/router'
import { registerOverlays } from '@/router/overlays'
import { useAppStore } from '@/store/modules/app'
import { persistence } from '@/store/persistence'
import { usersOwn } from '@/store/usersOwn'
import { installRouterGuard } from './guard'
import { followLostTouches } from './lostTouches'
import { bindMiddleButton } from './middleButton'
import { followPictures } from './missingPictures'
import { connectSession } from './session'
import { followSession } from './sessionEvents'
import { registerUiKit } from './uiKit'

export function createApp(): App {
  const app = createVueApp(Root)
  registerGlobalComponents(app)
  registerOverlays(app)
  app.use(createPinia().use(persistence).use(usersOwn))
  connectSession()
  followSession()
  installRouterGuard()
  registerUiKit(app)
  onForeground(() => setForeground(true))
  onBackground(() => setForeground(false))
  followPictures()
  followLostTouches()
  // After a tunnel during the start: app.ts, which follows the network, waits for it as well.
  addEventListener('online', () => useAppStore().setNetworkChange(true), { once: true })
  // It is on the first page already, and the launch may come later than a tap.
  bindMiddleButton()
  return app
}
