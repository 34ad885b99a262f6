import { keptSetting } from '@/common/settings/remoteSetting'
import type { CropSize } from '@/components/picture/cropSize'

export interface ShareListCoverConfig {
  /** What the editor offers. */
  coverList: string[]
  qrCodeCropSize: CropSize
  coverCropSize: CropSize
  /** Shown over lists that have none of their own; empty where there is none. */
  fallbackCover: string
}

const texts = (value: unknown): string[] => (Array.isArray(value) ? value.filter((entry) => entry && typeof entry === 'string') : [])

function sizeOf(value: unknown, fallback: CropSize): CropSize {
  const { width, height } = Object(value)
  return Number(width) > 0 && Number(height) > 0 ? { width: Number(width), height: Number(height) } : fallback
}

/** The covers of share lists and the forms of their pictures. Never fails. */
export async function loadCoverConfig(): Promise<ShareListCoverConfig> {
  const { coverList, qrCodeCropSize, coverCropSize, cover } = await keptSetting<Record<string, unknown>>(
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
