import { flushPromises } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { isGranted, requestPermissions, wouldShowRationale } from '@/platform/permissions'
import { handedOver, type StandIns, setStandIns } from '@/platform/standIns'
import { questions } from '@/router/dialog'
import { checkPermission, requestPermissionWithGuide, toSystemPermissionName } from './permission'
import { usePermission } from './usePermission'

vi.mock('@/platform/permissions', { spy: true })

const camera = 'android.permission.CAMERA'
type Phone = Partial<StandIns>
const android = (state: StandIns['permissions'][string]): Phone => ({ permissions: { [camera]: state } })
const ios = (state: StandIns['permissions'][string]): Phone => ({ system: 'ios', permissions: { photoLibrary: state } })
const harmony = (state: StandIns['permissions'][string]): Phone => ({
  system: 'harmonyos',
  permissions: { camera: state },
})

afterEach(() => {
  questions.length = 0
  vi.resetAllMocks()
})

it.each([
  ['album', 'android.permission.READ_EXTERNAL_STORAGE', 'photoLibrary', 'photoLibrary'],
  [
    'photoLibrary',
    'android.permission.READ_EXTERNAL_STORAGE',
    'photoLibrary',
    'android.permission.READ_EXTERNAL_STORAGE',
  ],
  ['push', 'android.permission.POST_NOTIFICATIONS', 'push', 'push'],
  ['getInstalledApps', 'android.permission.GET_TASKS', 'android.permission.GET_TASKS', 'android.permission.GET_TASKS'],
  ['record', 'record', 'record', 'record'],
])('returns the system names of "%s"', (type, ...names) => {
  const named = (['android', 'ios', 'harmonyos'] as const).map((system) => {
    setStandIns({ system })
    return toSystemPermissionName(type)
  })
  expect(named).toEqual(names)
})

it.each([
  ['camera', android('granted'), 'granted'],
  ['camera', android('refused'), 'denied'],
  ['camera', android('refusedForGood'), 'notDetermined'],
  ['camera', android('ask'), 'notDetermined'],
  ['photoLibrary', ios('limited'), 'granted'],
  ['photoLibrary', ios('refused'), 'denied'],
  ['photoLibrary', ios('ask'), 'notDetermined'],
  ['album', ios('refused'), 'granted'],
  ['camera', harmony('granted'), 'granted'],
  ['camera', harmony('refused'), 'denied'],
])('returns for "%s" with %o the status %s', async (type, phone, status) => {
  setStandIns(phone)
  expect(await checkPermission(type)).toBe(status)
})

it('uses the plain check when Android gives no rationale, and rejects only when that check fails, too', async () => {
  vi.spyOn(console, 'debug').mockReturnValue()
  setStandIns(android('refused'))
  vi.mocked(wouldShowRationale).mockRejectedValue(new Error('no activity'))
  expect(await checkPermission('camera')).toBe('denied')
  vi.mocked(isGranted).mockRejectedValue(Object.assign(new Error('not implemented'), { code: 'UNIMPLEMENTED' }))
  expect(await checkPermission('camera')).toBe('notDetermined')
  vi.mocked(isGranted).mockRejectedValue(new Error('broken'))
  await expect(checkPermission('camera')).rejects.toThrow('broken')
  expect(await usePermission().checkPermissionStatus('camera')).toBe('denied')
})

/** Answers one dialog after the other with the given taps. Resolves with their texts. */
async function answerDialogs(...taps: boolean[]): Promise<string[]> {
  const read: string[] = []
  for (const tap of taps) {
    await vi.waitFor(() => expect(questions).not.toEqual([]))
    const { content, confirmText, answer } = questions[0]!
    read.push(`${content} ${confirmText}`)
    answer(tap)
  }
  return read
}
const wanted = '应用需要获取相机权限 授权'
const wantedPhotos = '应用需要获取照片库权限 授权'
const toSettings = '请在设置中手动开启相机权限 去设置'

it.each<[string, string, Phone, boolean[], boolean, string[]]>([
  ['the permission was granted before', 'camera', android('granted'), [], true, []],
  ['the user declines', 'camera', android('ask'), [false], false, [wanted]],
  ['the system asks', 'camera', android('ask'), [true], true, [wanted]],
  ['the system refuses', 'camera', android('refusedForGood'), [true, false], false, [wanted, toSettings]],
  ['iOS asks', 'photoLibrary', ios('ask'), [true], true, [wantedPhotos]],
  ['HarmonyOS does not ask', 'camera', harmony('ask'), [true, false], false, [wanted, toSettings]],
])('shows the right dialogs and resolves with the outcome when %s', async (_name, type, phone, taps, granted, read) => {
  setStandIns(phone)
  const request = requestPermissionWithGuide(type)
  expect(await answerDialogs(...taps)).toEqual(read)
  expect(await request).toBe(granted)
  await flushPromises()
  expect(questions).toEqual([])
})

it('resolves with false and shows no further dialog when the request fails', async () => {
  vi.spyOn(console, 'debug').mockReturnValue()
  vi.mocked(requestPermissions).mockRejectedValue(new Error('broken'))
  const request = requestPermissionWithGuide('camera')
  await answerDialogs(true)
  expect(await request).toBe(false)
  expect(questions).toEqual([])
})

it.each<[string, Phone, string[], string[]]>([
  ['iOS', { ...ios('refused'), appSettings: true }, [], []],
  ['iOS, where only the privacy settings open', ios('refused'), ['App-Prefs:ROOT=Privacy'], []],
  ['iOS, where nothing opens', { ...ios('refused'), missingApps: ['*'] }, [], ['设置 > 隐私与安全性 > ']],
  ['Android', { ...android('refused'), appSettings: true }, [], []],
  ['Android, where nothing opens', android('refused'), [], ['设置 > 应用管理 > ']],
  ['HarmonyOS', harmony('refused'), [], ['到系统设置中']],
])('opens the system settings or explains the way there on %s', async (_name, phone, opened, guide) => {
  setStandIns(phone)
  void requestPermissionWithGuide(phone.system === 'ios' ? 'photoLibrary' : 'camera')
  await answerDialogs(true, true)
  for (const text of guide) expect(await answerDialogs(true)).toEqual([expect.stringContaining(text)])
  await vi.dynamicImportSettled()
  await flushPromises()
  expect([handedOver, questions]).toEqual([opened, []])
})
