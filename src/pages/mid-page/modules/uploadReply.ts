const names: Record<string, string[]> = {
  imageUrl: ['imageUrl', 'image_url', 'url', 'fileUrl'],
  videoUrl: ['videoUrl', 'video_url', 'url'],
}

function opened(value: unknown): unknown {
  if (typeof value !== 'string' || !/^[{[]/.test(value)) return value
  try {
    return JSON.parse(value)
  } catch {
    return value
  }
}

/** What an upload or a save answers: the file's address or the page's id, under the names and at the depths that storage services use. */
export function extractUploadUrl(reply: unknown, key: 'imageUrl' | 'videoUrl' | 'id'): string {
  const outer = opened(reply)
  const data = opened(Object(outer).data ?? outer)
  for (const level of [outer, data, opened(Object(data).data)]) {
    for (const name of names[key] ?? [key]) {
      const value = Object(level)[name]
      if (value !== undefined && value !== null && value !== '') return String(value)
    }
  }
  return typeof data === 'string' && key !== 'id' ? data : ''
}
