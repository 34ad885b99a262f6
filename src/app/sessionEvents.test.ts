import { expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { newestVersion } from '@/common/phone/versionCheck'
import { storage } from '@/platform/storage'
import { usePopupStore } from '@/store/modules/popup'
import { useUserStore } from '@/store/modules/user'
import { openPage } from '../../test/openPage'
import { watchRequest } from '../../test/watchRequest'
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
  expect(popup.$state).toMatchObject({
    myPopupIsInit: false,
    individualPopupIsInit: false,
    individualPopupIsShowEnd: true,
  })
})

// The gateway would refuse the request, and the login page would open again for a user who has just closed it.
it.each([
  ['/pages/my/invite/index', '/api/user/getBaseInfo'],
  ['/pages/my/set/auth', '/api/user/getAuthorizationInfo'],
] as const)('%s does not request %s when the session expires', async (page, path) => {
  await openPage(page, {}, { signedIn: true })
  const requests = watchRequest(path)
  await useUserStore().logOut()
  await nextTick()
  expect(requests()).toEqual([])
})
