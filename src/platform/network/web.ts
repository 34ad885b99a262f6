import { standIns, watchStandIns } from '../standIns'
import type { NetworkContract, NetworkType } from '.'

export const getNetworkType = async (): Promise<NetworkType> => {
  if (standIns.network === 'fails') throw new Error('The network type can not be read')
  if (standIns.network === 'never') return new Promise(() => {})
  // Browsers only know whether they are online.
  return standIns.network ?? (navigator.onLine ? 'wifi' : 'none')
}

export const watchNetwork: NetworkContract['watchNetwork'] = async (listener) => {
  const notify = (): void => {
    getNetworkType().then(listener, () => {})
  }
  const stop = watchStandIns(({ network }) => {
    if (network) notify()
  })
  addEventListener('online', notify)
  addEventListener('offline', notify)
  return () => {
    stop()
    removeEventListener('online', notify)
    removeEventListener('offline', notify)
  }
}
