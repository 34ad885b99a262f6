import { mount } from '@vue/test-utils'
import { expect, vi } from 'vitest'
import App from '@/App.vue'
import { connectSession } from '@/app/session'
import { registerGlobalComponents } from '@/components/global'
import { nav, type PagePath, pageStack } from '@/router'
import { registerPopup } from '@/router/registerPopup'
import type { QueryInput } from '@/router/types'
import { useUserStore } from '@/store/modules/user'
import { newToken, userOfToken } from '../gateway/data/users'
import { sample } from '../gateway/state'

/** Signs in the sample's user. `sample.set({ user: … })` changes their profile. */
export function signIn(): void {
  const accessToken = newToken()
  useUserStore().$patch({ accessToken, userInfo: userOfToken(accessToken, sample.state) })
}

/** Opens a page as the app does, with its frame, its hooks and the sample gateway. Returns the whole mounted app. */
export async function openPage(path: PagePath, query?: QueryInput, { signedIn = false } = {}) {
  connectSession()
  if (signedIn) signIn()
  await nav.relaunch(path, query)
  const screen = mount(App, { attachTo: document.body, global: { plugins: [registerGlobalComponents, registerPopup] } })
  await vi.waitFor(() => expect(pageStack.top()?.mounted).toBe(true))
  return screen
}
