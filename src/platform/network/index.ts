import { retry } from '@/base/retry'
import { lazily } from '../lazily'
import { inShell } from '../shell'

export type NetworkType = 'wifi' | 'cellular' | 'none' | 'unknown'

export interface NetworkContract {
  /** 'none' means that the phone is offline. May reject or never settle, so set a time limit if you can't wait. */
  getNetworkType(): Promise<NetworkType>
  watchNetwork(listener: (type: NetworkType) => void): Promise<() => void>
}

const load = (): Promise<NetworkContract> => (inShell() ? import('./native') : import('./web'))

export const { getNetworkType } = lazily(load)

/** Calls the listener when the network type changes. Returns a function that stops it. */
export function onNetworkChange(listener: (type: NetworkType) => void): () => void {
  const watching = retry(load).then((network) => network.watchNetwork(listener))
  watching.catch((error: unknown) => console.warn('Changes of the network can not be watched', error))
  return () => void watching.then((stop) => stop())
}
