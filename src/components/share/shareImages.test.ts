import { afterEach, expect, it, vi } from 'vitest'
import { compressImage, getFileSize } from '@/platform/files'
import { compressThumb } from './shareImages'

vi.mock('@/platform/files', () => ({ compressImage: vi.fn(), getFileSize: vi.fn() }))
afterEach(() => vi.useRealTimers())

const thumb = 'file:///thumb.png'

it('compresses a thumbnail until it is small enough for WeChat', async () => {
  vi.mocked(compressImage).mockImplementation(async (path, quality) => `${path}@${quality}`)
  vi.mocked(getFileSize).mockImplementation(async (path) => Number(path.split('@')[1] ?? 100) * 400)
  expect(await compressThumb(thumb)).toBe(`${thumb}@40`)
})

it('returns the original thumbnail when compressing it takes too long', async () => {
  vi.useFakeTimers()
  vi.mocked(compressImage).mockReturnValue(new Promise(() => {}))
  vi.mocked(getFileSize).mockResolvedValue(40_000)
  const result = compressThumb(thumb)
  await vi.advanceTimersByTimeAsync(2000)
  expect(await result).toBe(thumb)
})
