import { expect, it, vi } from 'vitest'
import { newestVersion } from '@/common/phone/versionCheck'
import { storage } from '@/platform/storage'
import { usePopupStore } from '@/store/modules/popup'
import { useUserStore } from '@/store/modules/user'
import { connectSession } from './session'
import { followSession } from './sessionEvents'

it('resets the popups after a login and after a logout', async () => {
  connectSession()
  followSession()
  const user = useUserStore()
  const popup = usePopupStore()

  storage.set('popup_queue', { home: [] })
  popup.setHomePopupIsInit(true)
  await user.loginByPhone({ mobile: '13800138000', smsCode: '123456' })
  expect([popup.homePopupIsInit, storage.get('popup_queue')]).toEqual([false, undefined])
  await vi.waitFor(() => expect(newestVersion.value).toBeDefined())

  popup.$patch({ myPopupIsInit: true, individualPopupIsInit: true, individualPopupIsShowEnd: false })
  await user.logOut(true)
  expect(popup.$state).toMatchObject({ myPopupIsInit: false, individualPopupIsInit: false, individualPopupIsShowEnd: true })
})
