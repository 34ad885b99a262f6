import { cachedSetting } from '@/common/settings/remoteSetting'
import type { CropSize } from '@/components/picture/cropSize'

export interface ShareListCoverConfig {
  /** The covers that the editor offers. */
  coverList: string[]
  qrCodeCropSize: CropSize
  coverCropSize: CropSize
  /** The cover of lists that have none of their own. Empty if operators haven't set one. */
  fallbackCover: string
}

const texts = (value: unknown): string[] =>
  Array.isArray(value) ? value.filter((entry) => entry && typeof entry === 'string') : []

function sizeOf(value: unknown, fallback: CropSize): CropSize {
  const { width, height } = Object(value)
  return Number(width) > 0 && Number(height) > 0 ? { width: Number(width), height: Number(height) } : fallback
}

/** Loads the covers for share lists and the sizes to which uploaded pictures are cropped. Never rejects. */
export async function loadCoverConfig(): Promise<ShareListCoverConfig> {
  const { coverList, qrCodeCropSize, coverCropSize, cover } = await cachedSetting<Record<string, unknown>>(
    'app.settings.goods.list.cover',
    {},
  )
  return {
    coverList: texts(coverList),
    qrCodeCropSize: sizeOf(qrCodeCropSize, { width: 200, height: 200 }),
    coverCropSize: sizeOf(coverCropSize, { width: 375, height: 210 }),
    fallbackCover: texts(cover)[0] ?? '',
  }
}
