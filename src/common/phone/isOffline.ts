import { within } from '@/base/timeLimit'
import { getNetworkType } from '@/platform/network'

/** Only a clear answer counts. */
export const isOffline = (): Promise<boolean> =>
  within(800, 'No answer', getNetworkType()).then(
    (type) => type === 'none',
    () => false,
  )
