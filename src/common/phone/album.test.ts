import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { HandledError } from '@/base/handledError'
import { handedOver, resetStandIns, setStandIns } from '@/platform/standIns'
import { toastState } from '@/router/toast'
import { batchSaveMediaToAlbum, saveImageByDownload, saveMediaToAlbum } from './album'

const picture = '/app/images/life/fz_banner.png'
const answerWith = (content: BodyInit) =>
  vi.spyOn(globalThis, 'fetch').mockImplementation(async () => new Response(content))

beforeEach(() => {
  toastState.text = ''
  vi.spyOn(console, 'warn').mockReturnValue()
})
afterEach(() => {
  resetStandIns()
  vi.restoreAllMocks()
})

test('saves a picture to the album', async () => {
  await saveMediaToAlbum(picture)
  expect(handedOver).toHaveLength(1)
  expect(toastState.text).toBe('保存到相册成功')
})

test("saves a file as a video when its URL contains a video's file extension", async () => {
  answerWith('not a picture')
  await saveMediaToAlbum('/file?name=a.MP4')
  expect(handedOver).toHaveLength(1)
  await expect(saveMediaToAlbum('/file.avif')).rejects.toThrow('not a picture')
})

test('gives a downloaded JPEG a file name that albums accept', async () => {
  answerWith(new Uint8Array([0xff, 0xd8, 0xff]))
  await saveImageByDownload('/picture')
  expect(handedOver).toEqual([expect.stringMatching(/#\d+\.jpg$/)])
})

test.each([
  ['the album refuses', { album: 'refuses' }, picture],
  ['a video is not found', { download: 404 }, '/a.mp4'],
  ['a download fails', { download: 'fails' }, '/a.mp4'],
] as const)('shows a toast and rejects when %s', async (_, changes, source) => {
  setStandIns(changes)
  await expect(saveMediaToAlbum(source, false)).rejects.toBeInstanceOf(HandledError)
  expect(toastState.text).toBe('保存失败')
})

test('counts the failures of a batch, and rejects when nothing could be saved', async () => {
  expect(await batchSaveMediaToAlbum([picture, '/missing.png', '', picture])).toEqual({
    successCount: 2,
    failCount: 2,
    failedUrls: ['/missing.png', ''],
  })
  expect(handedOver).toHaveLength(2)
  expect(await batchSaveMediaToAlbum([])).toEqual({ successCount: 0, failCount: 0, failedUrls: [] })
  await expect(batchSaveMediaToAlbum(['/missing.png'])).rejects.toThrow('batch save failed')
  expect(toastState.text).toBe('保存失败')
})
