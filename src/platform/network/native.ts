import { Network } from '@capacitor/network'
import type { NetworkContract } from '.'

export const getNetworkType: NetworkContract['getNetworkType'] = async () => (await Network.getStatus()).connectionType

export const watchNetwork: NetworkContract['watchNetwork'] = async (listener) => {
  const handle = await Network.addListener('networkStatusChange', ({ connectionType }) => listener(connectionType))
  return () => void handle.remove()
}
