import type { MidPageModuleData } from '@/common/service/midPage'

/** The maximum number of pictures in one module. */
export const maxPictures = 5

export function getTemplateImageList(data?: MidPageModuleData | null): string[] {
  const list: unknown = data?.template_image_list
  if (!Array.isArray(list)) return []
  return list
    .map((address) => String(address ?? ''))
    .filter(Boolean)
    .slice(0, maxPictures)
}

export const getModuleCoverImage = (data?: MidPageModuleData | null): string =>
  getTemplateImageList(data)[0] || data?.coverImage || data?.imageUrl || ''

/** Returns the lines of a text that aren't blank. */
export const linesOf = (text: unknown): string[] =>
  String(text ?? '')
    .split(/\r?\n/)
    .filter((line) => line.trim())
