import { afterEach, expect, it, vi } from 'vitest'
import { compressImage, getFileSize } from '@/platform/files'
import { compressThumb } from './shareImages'

vi.mock('@/platform/files', () => ({ compressImage: vi.fn(), getFileSize: vi.fn() }))
afterEach(() => vi.useRealTimers())

const thumb = 'file:///thumb.png'

it('compresses a thumbnail until WeChat takes it', async () => {
  vi.mocked(compressImage).mockImplementation(async (path, quality) => `${path}@${quality}`)
  vi.mocked(getFileSize).mockImplementation(async (path) => Number(path.split('@')[1] ?? 100) * 400)
  expect(await compressThumb(thumb)).toBe(`${thumb}@40`)
})

it('sends the thumbnail as it is when that takes too long', async () => {
  vi.useFakeTimers()
  vi.mocked(compressImage).mockReturnValue(new Promise(() => {}))
  vi.mocked(getFileSize).mockResolvedValue(40_000)
  const answer = compressThumb(thumb)
  await vi.advanceTimersByTimeAsync(2000)
  expect(await answer).toBe(thumb)
})
