import { standIns } from '../standIns'
import { Unavailable } from '../unavailable'

export const measureCache = async (): Promise<number> => {
  if (standIns.cacheSize === null) throw new Unavailable('The cache size')
  return standIns.cacheSize
}

export const clearCache = async (): Promise<void> => {
  await measureCache()
  standIns.cacheSize = 0
}
