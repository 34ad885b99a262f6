import { expect, it, vi } from 'vitest'
import { connectSession } from '@/app/session'
import { nav, pageStack } from '@/router'
import { loadingState } from '@/router/loading'
import { useUserStore } from '@/store/modules/user'
import { newToken } from '../../gateway/data/users'
import { sample } from '../../gateway/state'
import { bindMiddleButton } from './middleButton'

it('shows a loading indicator, and opens a single page if it is tapped again while that takes long', async () => {
  connectSession()
  useUserStore().$patch({ accessToken: newToken(), userInfo: { userId: '1' } })
  sample.set({ delay: 100 })
  await nav.relaunch('/pages/home/index')
  bindMiddleButton()
  const now = vi.spyOn(Date, 'now')
  pageStack.middleButtonTap.emit()
  await vi.waitFor(() => expect(loadingState.show).toBe(true))
  now.mockReturnValue(Date.now() + 10_000)
  pageStack.middleButtonTap.emit()
  now.mockRestore()
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/webview/auto'))
  await new Promise((done) => setTimeout(done, 150))
  expect([nav.pages().length, loadingState.show]).toEqual([2, false])
})
