import { settings } from '@/base/settings'
import { shareRunning } from '@/common/requests/shareRunning'
import { isOneClickAvailable } from '@/platform/oneClick'
import { getPackageName, isIos } from '@/platform/system'

const resultLifetime = 540_000
const checkTimeout = 8000

/** The time of the last successful check. A negative result isn't cached, so the next call checks again. */
let supportedAt: number | undefined

export const isOneClickBlockedOnIos = (): boolean => isIos() && getPackageName() === settings.appIdentifier

/**
 * True if the last successful check is recent enough for a login to start immediately. The phone's clock may
 * have been set back since.
 */
export const isOneClickReady = (): boolean =>
  supportedAt !== undefined && Math.abs(Date.now() - supportedAt) < resultLifetime

/** Call this after a login attempt, because the next one needs a new check. */
export const forgetOneClickCheck = (): void => {
  supportedAt = undefined
}

const check = shareRunning(async () => {
  const isSupported = await isOneClickAvailable()
  if (isSupported) supportedAt = Date.now()
  return isSupported
})

/**
 * Whether the carriers' one-click login is available. The app also calls this when it starts, so that the
 * result is ready in time.
 */
export async function checkOneClickSupported(): Promise<boolean> {
  if (isOneClickReady()) return true
  forgetOneClickCheck()
  if (isOneClickBlockedOnIos()) return false
  const timeout = new Promise<false>((resolve) => setTimeout(resolve, checkTimeout, false))
  return Promise.race([check(), timeout])
}
