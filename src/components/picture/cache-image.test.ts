import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { download, keepFile } from '@/platform/files'
import { inShell } from '@/platform/shell'
import { storage } from '@/platform/storage'
import CacheImage from './cache-image.vue'

vi.mock('@/platform/shell', async (original) => ({ ...(await original<object>()), inShell: vi.fn(() => true) }))
vi.mock('@/platform/files', async (original) => ({ ...(await original<object>()), download: vi.fn(), keepFile: vi.fn() }))

const url = 'https://x.example/图标.png'
const kept = 'https://localhost/_capacitor_file_/1.png'

beforeEach(() => {
  localStorage.clear()
  vi.mocked(download).mockReset().mockResolvedValue({ status: 200, path: 'file:///1.tmp' })
  vi.mocked(keepFile).mockReset().mockResolvedValue(kept)
})

async function show(address = url) {
  const image = mount(CacheImage, { props: { url: address } })
  await flushPromises()
  return { image, shown: () => image.get('img').attributes('src') }
}

test('downloads a picture once and shows the kept file from then on', async () => {
  expect((await show()).shown()).toBe(kept)
  expect((await show()).shown()).toBe(kept)
  expect(download).toHaveBeenCalledTimes(1)
})

test('a browser keeps pictures itself', async () => {
  vi.mocked(inShell).mockReturnValueOnce(false)
  expect((await show()).shown()).toBe(url)
  expect(download).not.toHaveBeenCalled()
})

test('downloads again when the kept file is gone', async () => {
  const { image, shown } = await show()
  await image.get('img').trigger('error')
  expect(shown()).toBe(url)
  expect((await show()).shown()).toBe(kept)
  expect(download).toHaveBeenCalledTimes(2)
})

test.each<[string, () => void]>([
  ['the address answers 404', () => vi.mocked(download).mockResolvedValue({ status: 404, path: '' })],
  ['the transfer breaks off', () => vi.mocked(download).mockRejectedValue(new Error())],
  ['no file can be kept', () => vi.mocked(keepFile).mockRejectedValue(new Error())],
])('shows the address itself when %s', async (_, prepare) => {
  prepare()
  expect((await show()).shown()).toBe(url)
  expect(storage.keys()).toEqual([])
})

test('a late download changes nothing once another picture is wanted', async () => {
  let answer = (_: { status: number; path: string }) => {}
  vi.mocked(download).mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  const { image, shown } = await show('https://x.example/old.png')
  vi.mocked(keepFile).mockResolvedValueOnce('new').mockResolvedValueOnce('old')
  await image.setProps({ url })
  await flushPromises()
  answer({ status: 200, path: 'file:///2.tmp' })
  await flushPromises()
  expect(shown()).toBe('new')
})
