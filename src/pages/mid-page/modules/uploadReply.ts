import { isFilled } from '@/base/isFilled'

const fieldNames: Record<string, string[]> = {
  imageUrl: ['imageUrl', 'image_url', 'url', 'fileUrl'],
  videoUrl: ['videoUrl', 'video_url', 'url'],
}

function parseIfJson(value: unknown): unknown {
  if (typeof value !== 'string' || !/^[{[]/.test(value)) return value
  try {
    return JSON.parse(value)
  } catch {
    return value
  }
}

/**
 * Returns the file's address or the page's id from the response to an upload or a save. Storage services use different
 * field names, and nest them at different depths.
 */
export function extractUploadUrl(reply: unknown, key: 'imageUrl' | 'videoUrl' | 'id'): string {
  const outer = parseIfJson(reply)
  const data = parseIfJson(Object(outer).data ?? outer)
  for (const level of [outer, data, parseIfJson(Object(data).data)]) {
    for (const name of fieldNames[key] ?? [key]) {
      const value = Object(level)[name]
      if (isFilled(value)) return String(value)
    }
  }
  return typeof data === 'string' && key !== 'id' ? data : ''
}
