import { afterEach, expect, it, vi } from 'vitest'
import { saveImageToAlbum } from './album'
import { installPackage, openAppSettings } from './apps'
import { measureCache } from './cache'
import { readClipboard, writeClipboard } from './clipboard'
import { deviceIdentity } from './deviceIds'
import { download, getImageInfo, keepFile, renameFile, upload, writePicture } from './files'
import { launchArguments } from './lifecycle'
import { getPosition } from './location'
import { getNetworkType, onNetworkChange } from './network'
import { isGranted, openNotificationSettings, requestPermissions, wouldShowRationale } from './permissions'
import { getPushClientId, onPushTap } from './push'
import { shareToQq } from './qq'
import { shareImagesTo } from './share'
import { handedOver, resetStandIns, type StandIns, setStandIns, standIns } from './standIns'
import { taobao } from './taobao'
import { isUnavailable } from './unavailable'
import { findWechat } from './wechat'

afterEach(() => {
  vi.useRealTimers()
  resetStandIns()
  vi.restoreAllMocks()
})

const missing: [string, Partial<StandIns>, () => Promise<unknown>][] = [
  ['the Taobao SDK', { taobao: 'missing' }, taobao.login],
  ['installing a package', {}, () => installPackage('x', 'hot')],
  ['the settings page', {}, openAppSettings],
  ['the notification settings', {}, openNotificationSettings],
  ['keeping a file', {}, () => keepFile('x')],
  ['the cache size', { cacheSize: null }, measureCache],
  ['the push service', { pushClientId: null }, getPushClientId],
  ['sharing pictures with a single app', { system: 'ios' }, () => shareImagesTo('qq', [])],
]
it.each(missing)('reports %s as unavailable', async (_, answers, use) => {
  setStandIns(answers)
  expect(isUnavailable(await use().catch((error) => error))).toBe(true)
})

const refused: [string, Partial<StandIns>, () => Promise<unknown>][] = [
  ['the album', { album: 'refuses' }, () => saveImageToAlbum('x')],
  ['the clipboard', { clipboardFails: true }, () => writeClipboard('x')],
  ['a download', { download: 'fails' }, () => download('/x')],
  ['reading the network type', { network: 'fails' }, getNetworkType],
  ['finding the position', { position: 'fails' }, getPosition],
  ['sharing', { share: 'fails' }, () => shareToQq({ title: '', summary: '' })],
  ['looking for WeChat', { wechat: 'fails' }, findWechat],
]
it.each(refused)('rejects with an ordinary error when %s fails', async (_, answers, use) => {
  setStandIns(answers)
  const error = await use().catch((failure) => failure)
  expect([error instanceof Error, isUnavailable(error)]).toEqual([true, false])
  expect(handedOver).toEqual([])
})

it('resolves with whether Taobao has opened', async () => {
  vi.spyOn(console, 'warn').mockReturnValue()
  const options = { url: 'https://a.example', openType: 'native', linkKey: 'taobao', backUrl: '' } as const
  expect(await taobao.openByUrl(options)).toEqual({ status: true })
  for (const state of ['refuses', 'missing'] as const) {
    setStandIns({ taobao: state })
    expect(await taobao.openByUrl(options), state).toEqual({ status: false })
  }
  expect(handedOver).toHaveLength(1)
})

it('launches mini programs in WeChat, and returns undefined when WeChat is missing', async () => {
  await (await findWechat())?.launchMiniProgram({ id: 'gh_1', path: 'a?b=1', type: 0 })
  expect(handedOver).toEqual(['weixin://mini-program?id=gh_1&path=a%3Fb%3D1&type=0'])
  setStandIns({ wechat: 'missing' })
  expect(await findWechat()).toBeUndefined()
})

it('requests permissions like a phone', async () => {
  setStandIns({ permissions: { CAMERA: 'ask', LOCATION: 'refused', CONTACTS: 'refusedForGood' } })
  const names = ['CAMERA', 'LOCATION', 'CONTACTS']
  expect(await Promise.all(names.map(isGranted))).toEqual([false, false, false])
  expect(await Promise.all(names.map(wouldShowRationale))).toEqual([false, true, false])
  expect(await requestPermissions(names)).toEqual(['CAMERA'])
  expect(await isGranted('CAMERA')).toBe(true)
})

it('triggers events: a lost network, a tap on a push notification, a link with the app’s scheme', async () => {
  const heard: unknown[] = []
  const stops = [
    onNetworkChange((type) => heard.push(type)),
    onPushTap(({ data }) => heard.push(data.payload)),
    launchArguments.onNew(() => heard.push(launchArguments.read())),
  ]
  await vi.dynamicImportSettled()
  const triggerEvents = async (): Promise<void> => {
    setStandIns({ network: 'none' })
    await Promise.resolve()
    setStandIns({ pushPayload: { type: 1 } })
    setStandIns({ launchArguments: 'rozederuv://jdAuth' })
  }
  await triggerEvents()
  expect(heard).toEqual(['none', { type: 1 }, 'rozederuv://jdAuth'])
  for (const stop of stops) stop()
  await new Promise((done) => setTimeout(done))
  await triggerEvents()
  expect(heard).toHaveLength(3)
  launchArguments.clear()
  expect(launchArguments.read()).toBe('')
})

it('passes device ids to a callback: the id, an empty text if there is none, or never anything', async () => {
  const ask = (deviceIds: StandIns['deviceIds']) => {
    setStandIns({ deviceIds })
    return new Promise(deviceIdentity.getUniqueDeviceIdByJs)
  }
  expect([await ask('given'), await ask('missing')]).toEqual(['sample-device', ''])
  const limit = new Promise((done) => setTimeout(done, 500, 'no response'))
  expect(await Promise.race([ask('never'), limit])).toBe('no response')
})

it('reads and writes the simulated clipboard', async () => {
  setStandIns({ clipboard: '旧' })
  expect(await readClipboard()).toBe('旧')
  await writeClipboard('')
  expect(standIns.clipboard).toBe('')
})

it('cancels a download that gets no response for a minute', async () => {
  vi.useFakeTimers()
  vi.spyOn(globalThis, 'fetch').mockImplementation(
    (_, request) =>
      new Promise((_, fail) => request!.signal!.addEventListener('abort', () => fail(new Error('aborted')))),
  )
  const ended = vi.fn()
  download('https://a.example/1.png').catch(ended)
  await vi.dynamicImportSettled()
  await vi.advanceTimersByTimeAsync(59_000)
  expect(ended).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1000)
  expect(ended).toHaveBeenCalledOnce()
})

it('gives a large upload the time that it needs on a slow connection', async () => {
  vi.useFakeTimers()
  const send = vi.spyOn(globalThis, 'fetch').mockResolvedValueOnce(new Response(new Uint8Array(3_000_000)))
  send.mockReturnValue(new Promise(() => {}))
  const ended = vi.fn()
  upload({ url: '/x', name: 'file', filePath: 'https://a.example/1.mp4' }).catch(ended)
  await vi.dynamicImportSettled()
  await vi.waitFor(() => expect(send).toHaveBeenCalledTimes(2))
  await vi.advanceTimersByTimeAsync(150_000)
  expect(ended).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(10_000)
  expect(ended).toHaveBeenCalledOnce()
})

it('writes a picture file, renames it and saves it to the album', async () => {
  const png = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=='
  const { path, type } = await getImageInfo(await writePicture(`data:image/png;base64,${png}`))
  expect(type).toBe('png')
  await saveImageToAlbum(await renameFile(path, 'a.png'))
  expect(handedOver).toEqual([expect.stringMatching(/^blob:.*#a\.png$/)])
  for (const damaged of [
    'data:image/png;base64,%%%',
    `data:image/png;base64,${btoa('<html>')}`,
    'data:image/png,x',
    '',
  ]) {
    await expect(writePicture(damaged), damaged).rejects.toThrow()
  }
})
