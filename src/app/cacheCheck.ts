import { clearCacheKeepingKeys, getCacheSize } from '@/common/phone/cache'
import { inBackground } from './inBackground'

/** 500 MB, in bytes. */
const tooLarge = 524_288_000

let timer: ReturnType<typeof setTimeout> | undefined
let lastCheckAt = 0

async function checkCache(): Promise<void> {
  const { size, sizeString } = await getCacheSize()
  console.debug('缓存大小:', sizeString)
  if (size > tooLarge) console.debug('清除后缓存大小:', (await clearCacheKeepingKeys()).sizeString)
}

/** Checks the size of the cache in a few seconds, and clears it if it's too large. Does so at most once a minute. */
export function scheduleCacheCheck(): void {
  if (timer || Date.now() - lastCheckAt < 60_000) return
  timer = setTimeout(() => {
    timer = undefined
    lastCheckAt = Date.now()
    inBackground('缓存检查', checkCache)
  }, 3000)
}
