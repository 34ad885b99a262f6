import { withTimeout } from '@/base/withTimeout'
import { getNetworkType } from '@/platform/network'

/**
 * Returns true only if the phone reports that it has no network. If the check fails or times out,
 * the phone counts as online.
 */
export const isOffline = (): Promise<boolean> =>
  withTimeout(getNetworkType(), 800).then(
    (type) => type === 'none',
    () => false,
  )
