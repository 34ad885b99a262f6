import { resolveObjectURL } from 'node:buffer'
import { beforeEach, expect, it, vi } from 'vitest'
import { connectSession } from '@/app/session'
import { checkUpdate } from '@/common/phone/versionCheck'
import { isPopupActiveNow } from '@/common/popups'
import { handedOver, type StandIns, setStandIns, standIns } from '@/platform/standIns'
import { storage } from '@/platform/storage'
import { hideToast, nav } from '@/router'
import { toastState } from '@/router/toast'
import { type SampleState, sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { tapButton } from '../../../test/tapButton'
import { waitForText } from '../../../test/waitForText'

const { restartApp, installPackage } = vi.hoisted(() => ({ restartApp: vi.fn(), installPackage: vi.fn() }))
vi.mock('@/platform/lifecycle', async (original) => ({ ...(await original<object>()), restartApp }))
vi.mock('@/platform/apps', async (original) => ({ ...(await original<object>()), installPackage }))

const beneath = 'pages/platform/cjbt-rule'
const update = 'pages/full-screen/update'
const hotUpdate = 'pages/full-screen/hot-update'
const pages = () => nav.pages().map(({ route }) => route)
const packageAt = (name: string) => `${location.origin}/sample/package/${name}`

beforeEach(() => {
  vi.resetAllMocks()
  storage.remove('installedPackage')
  hideToast()
  connectSession()
  // The sample gateway doesn't know the blob URLs of this process.
  const ask = globalThis.fetch
  vi.stubGlobal('fetch', async (address: string, init?: RequestInit) => {
    const file = resolveObjectURL(String(address).split('#')[0] ?? '')
    return file ? new Response(await file.arrayBuffer()) : ask(address, init)
  })
  return () => vi.unstubAllGlobals()
})

async function offer(offered: SampleState['update'], phone: Partial<StandIns> = {}) {
  setStandIns({ clipboard: '口令', installer: 'installs', ...phone })
  sample.set({ update: offered })
  const screen = await openPage(`/${beneath}`)
  expect(await checkUpdate()).toBe(true)
  return {
    screen,
    tap: async (text: string) => {
      await waitForText(screen, text)
      await tapButton(screen, text)
    },
  }
}

it('keeps a forced update open until it is installed', async () => {
  const { screen, tap } = await offer({ isForceUpdate: 1, isForce: '1', content: '更快了' })
  await waitForText(screen, '更快了')
  expect(screen.get('.update').text()).not.toContain('取消')
  await nav.userBack()
  expect([await nav.back(), pages(), isPopupActiveNow()]).toEqual(['refused', [beneath, update], true])
  await tap('更新')
  await vi.waitFor(() => expect(restartApp).toHaveBeenCalledOnce())
  expect(installPackage).toHaveBeenCalledOnce()
  expect(screen.text()).toContain('资源下载中，请稍后（')
})

it('lets the user postpone an optional update', async () => {
  const { tap } = await offer({ isForceUpdate: 1, isForce: 0 })
  await tap('取消')
  await vi.waitFor(() => expect(pages()).toEqual([beneath]))
  await vi.waitFor(() => expect(standIns.clipboard).toBe(''))
  expect(isPopupActiveNow()).toBe(false)
})

it('opens the store on iOS', async () => {
  const url = 'itms-apps://store.example/app'
  const { tap } = await offer({ isForceUpdate: 1, isForce: 1, url }, { system: 'ios' })
  await tap('更新')
  await vi.waitFor(() => expect(handedOver).toEqual([url]))
  expect(installPackage).not.toHaveBeenCalled()
})

const failures: [string, SampleState['update'], Partial<StandIns>, installerFails?: true][] = [
  ['an HTTP error', {}, { download: 404 }],
  ['an interrupted download', {}, { download: 'fails' }],
  ['an address without https', { url: 'http://other.example/lizhou.apk' }, {}],
  ['a cancelled installer', {}, {}, true],
]
const failureText = '更新失败，请重新打开重试'

it.each(failures)(
  'lets the user retry or postpone the update after %s',
  async (_name, offered, phone, installerFails) => {
    if (installerFails) installPackage.mockRejectedValue(new Error('The user has cancelled'))
    const { screen, tap } = await offer({ isForceUpdate: 1, isForce: 0, ...offered }, phone)
    await tap('更新')
    await vi.waitFor(() =>
      installerFails ? expect(installPackage).toHaveBeenCalled() : expect(toastState.text).toBe(failureText),
    )
    await vi.waitFor(() =>
      expect(screen.findAll('.update button').map((button) => button.text())).toEqual(['取消', '更新']),
    )
    expect(restartApp).not.toHaveBeenCalled()
    if (installerFails) {
      await tap('更新')
      await vi.waitFor(() => expect(installPackage).toHaveBeenCalledTimes(2))
      const [[first], [second]] = installPackage.mock.calls as [string[], string[]]
      expect(second, 'installs the file that was downloaded before').toBe(first)
      await waitForText(screen, '取消')
    }
    await tap('取消')
    await vi.waitFor(() => expect(pages()).toEqual([beneath]))
  },
)

it.each(failures)('closes the hot update after %s', async (content, offered, phone, installerFails) => {
  if (installerFails) installPackage.mockRejectedValue(new Error('The shell refuses'))
  await offer({ isHotFix: 1, content, ...offered }, phone)
  await vi.waitFor(() => expect(pages()).toEqual([beneath]))
  expect(restartApp).not.toHaveBeenCalled()
})

it.each([update, hotUpdate] as const)('%s ignores a package that is named only in its query', async (route) => {
  sample.set({ update: {} })
  setStandIns({ clipboard: '口令' })
  await openPage(`/${beneath}`)
  await nav.push(`/${route}`, { url: packageAt('lizhou.apk'), isForceUpdate: 1, isHotFix: 1, isForce: 1 })
  await vi.waitFor(() => expect(pages()).toEqual([beneath]))
  expect([installPackage.mock.calls, standIns.clipboard]).toEqual([[], '口令'])
})

const kinds = [{ isHotFix: 1 }, { isHotFix: 1, isForceUpdate: 1, isForce: 1 }] as const

it.each(kinds)('installs a hot package with a valid signature, and only once: %o', async (flags) => {
  await offer(flags)
  await vi.waitFor(() => expect(restartApp).toHaveBeenCalledOnce())
  expect(installPackage).toHaveBeenCalledExactlyOnceWith(expect.any(String), 'hot')

  await nav.relaunch(`/${beneath}`)
  expect(await checkUpdate()).toBe(false)
  // When the same version is offered at another address, it is downloaded but not installed.
  await offer({ ...flags, url: packageAt('again.apk') })
  await vi.waitFor(() => expect(pages()).toEqual([beneath]))
  expect(installPackage).toHaveBeenCalledOnce()
})

it.each(kinds.flatMap((flags) => ['altered', 'older'].map((name) => ({ name, flags }))))(
  'refuses a package that is $name, and does not offer it again: $flags',
  async ({ name, flags }) => {
    await offer({ ...flags, url: packageAt(`${name}.apk`) })
    await vi.waitFor(() => expect(pages()).toEqual([beneath]))
    expect(installPackage).not.toHaveBeenCalled()
    expect(await checkUpdate()).toBe(false)
  },
)

it.each<SampleState['update']>([{ isHotFix: 1 }, { isForceUpdate: 1 }])(
  'lets the user cancel a download that hangs: %o',
  async (flags) => {
    const { tap } = await offer({ ...flags, url: packageAt('lizhou.apk') })
    sample.set({ delay: 60_000 })
    if (flags.isForceUpdate) await tap('更新')
    await tap('取消')
    await vi.waitFor(() => expect(pages()).toEqual([beneath]))
    expect([installPackage.mock.calls, toastState.show]).toEqual([[], false])
    sample.set({ delay: 0 })
    // A refused hot update is only offered again when the user asks for it.
    expect([await checkUpdate(), await checkUpdate(true)]).toEqual([!flags.isHotFix, true])
  },
)

it('offers no hot package to a shell that cannot install one', async () => {
  sample.set({ update: { isHotFix: 1 } })
  await openPage(`/${beneath}`)
  expect(await checkUpdate()).toBe(false)
})
