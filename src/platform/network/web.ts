import { standIns, watchStandIns } from '../standIns'
import type { NetworkContract, NetworkType } from '.'

export const getNetworkType = async (): Promise<NetworkType> => {
  if (standIns.network === 'fails') throw new Error('The network type can not be read')
  if (standIns.network === 'never') return new Promise(() => {})
  // Browsers tell online from offline, and no more.
  return standIns.network ?? (navigator.onLine ? 'wifi' : 'none')
}

export const watchNetwork: NetworkContract['watchNetwork'] = async (listener) => {
  const tell = (): void => void getNetworkType().then(listener, () => {})
  const stop = watchStandIns(({ network }) => network && tell())
  addEventListener('online', tell)
  addEventListener('offline', tell)
  return () => {
    stop()
    removeEventListener('online', tell)
    removeEventListener('offline', tell)
  }
}
