import { afterEach, expect, it, vi } from 'vitest'
import { newestVersion } from '@/common/phone/versionCheck'
import { usageTracker } from '@/common/tracking'
import { storage } from '@/platform/storage'
import { usePopupStore } from '@/store/modules/popup'
import { useUserStore } from '@/store/modules/user'
import { connectSession } from './session'
import { followSession } from './sessionEvents'

afterEach(() => vi.restoreAllMocks())

it('a login and a logout begin anew with popups, and are told to the usage report', async () => {
  connectSession()
  followSession()
  const user = useUserStore()
  const popup = usePopupStore()
  const login = vi.spyOn(usageTracker, 'onLogin')
  const tokens: string[] = []
  vi.spyOn(usageTracker, 'onLogout').mockImplementation(async () => void tokens.push(user.accessToken))

  storage.set('popup_queue', { home: [] })
  popup.setHomePopupIsInit(true)
  await user.loginByPhone({ mobile: '13800138000', smsCode: '123456' })
  expect([popup.homePopupIsInit, storage.get('popup_queue')]).toEqual([false, undefined])
  await vi.waitFor(() => expect(newestVersion.value).toBeDefined())
  expect(login).toHaveBeenCalledOnce()

  const token = user.accessToken
  popup.$patch({ myPopupIsInit: true, individualPopupIsInit: true, individualPopupIsShowEnd: false })
  await user.logOut(true)
  expect(tokens).toEqual([token])
  expect(popup.$state).toMatchObject({ myPopupIsInit: false, individualPopupIsInit: false, individualPopupIsShowEnd: true })
})
