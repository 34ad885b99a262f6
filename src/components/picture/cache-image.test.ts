import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { download, keepFile } from '@/platform/files'
import { inShell } from '@/platform/shell'
import { storage } from '@/platform/storage'
import CacheImage from './cache-image.vue'

vi.mock('@/platform/shell', async (original) => ({ ...(await original<object>()), inShell: vi.fn(() => true) }))
vi.mock('@/platform/files', async (original) => ({
  ...(await original<object>()),
  download: vi.fn(),
  keepFile: vi.fn(),
}))

const url = 'https://x.example/图标.png'
const savedFile = 'https://localhost/_capacitor_file_/1.png'

beforeEach(() => {
  localStorage.clear()
  vi.mocked(download).mockReset().mockResolvedValue({ status: 200, path: 'file:///1.tmp' })
  vi.mocked(keepFile).mockReset().mockResolvedValue(savedFile)
})

async function show(address = url) {
  const image = mount(CacheImage, { props: { url: address } })
  await flushPromises()
  return { image, shown: () => image.get('img').attributes('src') }
}

test('downloads a picture once and shows the saved file from then on', async () => {
  expect((await show()).shown()).toBe(savedFile)
  expect((await show()).shown()).toBe(savedFile)
  expect(download).toHaveBeenCalledTimes(1)
})

test('downloads nothing in a browser, which caches pictures itself', async () => {
  vi.mocked(inShell).mockReturnValueOnce(false)
  expect((await show()).shown()).toBe(url)
  expect(download).not.toHaveBeenCalled()
})

test('shows the picture from its address when the saved file is missing, and downloads it again next time', async () => {
  const { image, shown } = await show()
  await image.get('img').trigger('error')
  expect(shown()).toBe(url)
  expect((await show()).shown()).toBe(savedFile)
  expect(download).toHaveBeenCalledTimes(2)
})

test.each<[string, () => void]>([
  ['the response has the status 404', () => vi.mocked(download).mockResolvedValue({ status: 404, path: '' })],
  ['the download fails', () => vi.mocked(download).mockRejectedValue(new Error())],
  ['the file cannot be saved', () => vi.mocked(keepFile).mockRejectedValue(new Error())],
])('shows the picture from its address when %s', async (_, prepare) => {
  prepare()
  expect((await show()).shown()).toBe(url)
  expect(storage.keys()).toEqual([])
})

test('ignores a late download after `url` has changed', async () => {
  let finishDownload = (_: { status: number; path: string }) => {}
  const lateDownload = new Promise<{ status: number; path: string }>((resolve) => {
    finishDownload = resolve
  })
  vi.mocked(download).mockReturnValueOnce(lateDownload)
  const { image, shown } = await show('https://x.example/old.png')
  vi.mocked(keepFile).mockResolvedValueOnce('new').mockResolvedValueOnce('old')
  await image.setProps({ url })
  await flushPromises()
  finishDownload({ status: 200, path: 'file:///2.tmp' })
  await flushPromises()
  expect(shown()).toBe('new')
})
