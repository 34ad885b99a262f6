import { settings } from '@/base/settings'
import { isOneClickAvailable } from '@/platform/oneClick'
import { getPackageName, isIos } from '@/platform/system'

const answerLife = 540_000
const longestWait = 8000

let check: Promise<boolean> | undefined
let checking = false
/** When the last check found it supported. A refusal isn't kept: the next caller checks again. */
let supportedAt: number | undefined

export const isOneClickBlockedOnIos = (): boolean => isIos() && getPackageName() === settings.appIdentifier

const withOneClickTimeout = (answer: Promise<boolean>): Promise<boolean> =>
  Promise.race([answer, new Promise<false>((resolve) => setTimeout(resolve, longestWait, false))])

/** Whether the last check still tells that a login can start at once. */
export const isOneClickReady = (): boolean => supportedAt !== undefined && Date.now() - supportedAt < answerLife

/** After a login was tried, the next one has to check again. */
export const forgetOneClickCheck = (): void => {
  supportedAt = undefined
}

/** Whether the carriers' one-click login can be offered. The app asks once when it starts, so that the answer is there in time. */
export async function checkOneClickSupported(): Promise<boolean> {
  if (isOneClickReady()) return true
  if (check && checking) return withOneClickTimeout(check)
  forgetOneClickCheck()
  if (isOneClickBlockedOnIos()) return false
  checking = true
  check = isOneClickAvailable()
    .then((supported) => {
      if (supported) supportedAt = Date.now()
      return supported
    })
    .finally(() => {
      checking = false
    })
  return withOneClickTimeout(check)
}
