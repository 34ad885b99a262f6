import { isOneClickAvailable } from '@/platform/oneClick'
import { isIos } from '@/platform/system'

const answerLife = 540_000
const longestWait = 8000

let asked: Promise<boolean> | undefined
let answeredAt: number | undefined

const ask = (): Promise<boolean> => {
  answeredAt = undefined
  return isOneClickAvailable().finally(() => {
    answeredAt = Date.now()
  })
}

/** Whether the carriers' one-click login can be offered. The app asks once when it starts, so that the answer is there in time. */
export async function checkOneClickSupported(): Promise<boolean> {
  if (isIos()) return false
  if (!asked || (answeredAt !== undefined && Date.now() - answeredAt >= answerLife)) asked = ask()
  return Promise.race([asked, new Promise<false>((resolve) => setTimeout(resolve, longestWait, false))])
}
