import { expect, it, vi } from 'vitest'
import { connectSession } from '@/app/session'
import { setStandIns } from '@/platform/standIns'
import { hideToast, nav, type PagePath } from '@/router'
import { toastState } from '@/router/toast'
import { useAppStore } from '@/store/modules/app'
import { type SampleState, sample } from '../../../gateway/state'
import { checkUpdate } from './versionCheck'

const home = '/pages/home/index'
const login = '/pages/login/code'
const update = '/pages/full-screen/update'

it.each<[string, Partial<SampleState>, PagePath, PagePath[], string]>([
  ['no new version', {}, home, [home], '暂无更新!'],
  ['a full update', { update: { isForceUpdate: 1 } }, home, [home, update], ''],
  ['a hot update', { update: { isHotFix: 1 } }, home, [home, '/pages/full-screen/hot-update'], ''],
  ['a forced hot update', { update: { isForceUpdate: 1, isHotFix: 1 } }, home, [home, update], ''],
  ['an update while the user signs in', { update: { isForceUpdate: 1 } }, login, [login], ''],
  ['a failed check', { failures: { '/api/app/getAppVersion': { code: 2098 } } }, home, [home], ''],
])('opens at most one update page when several checks run at once: %s', async (_name, state, below, open, message) => {
  connectSession()
  hideToast()
  setStandIns({ installer: 'installs' })
  sample.set(state)
  await nav.relaunch(below)
  const isOffered = open.length > 1
  expect(await Promise.all([checkUpdate(), checkUpdate(true)])).toEqual([isOffered, isOffered])
  expect(await checkUpdate()).toBe(isOffered)
  expect(nav.pages().map(({ route }) => `/${route}`)).toEqual(open)
  expect(useAppStore().isNeedUpdate).toBe(isOffered)
  expect(toastState.show ? toastState.text : '').toBe(message)
})

it('shows no toast on the next page if the user has left during their check', async () => {
  connectSession()
  hideToast()
  await nav.relaunch(home)
  await nav.push('/pages/my/set/about')
  const check = checkUpdate(true)
  await nav.back()
  expect(await check).toBe(false)
  expect(toastState.show).toBe(false)
})

it('offers no update in a published web version, not even a forced one, because reloading it is its update', async () => {
  vi.stubEnv('DEV', false)
  setStandIns({ installer: 'installs' })
  sample.set({ update: { isForceUpdate: 1, isForce: 1 } })
  await nav.relaunch(home)
  expect(await checkUpdate()).toBe(false)
  expect(nav.topRoute()).toBe('pages/home/index')
  vi.unstubAllEnvs()
})
