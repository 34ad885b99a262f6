import { insist } from '@/base/insist'
import { lazily } from '../lazily'
import { inShell } from '../shell'

export type NetworkType = 'wifi' | 'cellular' | 'none' | 'unknown'

export interface NetworkContract {
  /** 'none' is the one that matters: offline. May fail, or never answer: who can't wait sets a limit. */
  getNetworkType(): Promise<NetworkType>
  watchNetwork(listener: (type: NetworkType) => void): Promise<() => void>
}

const load = (): Promise<NetworkContract> => (inShell() ? import('./native') : import('./web'))

export const { getNetworkType } = lazily(load)

/** Returns the function that stops listening. */
export function onNetworkChange(listener: (type: NetworkType) => void): () => void {
  const stop = insist(load).then((network) => network.watchNetwork(listener))
  stop.catch((error: unknown) => console.warn('The network is not watched', error))
  return () => void stop.then((run) => run())
}
