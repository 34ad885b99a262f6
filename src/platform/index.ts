import { prepareLife } from './life'
import { prepareStorage } from './storage'
import { prepareSystem } from './system'

/** Awaited before the app is created: afterwards storage, system information and launch arguments are read at once. */
export const preparePlatform = async (): Promise<void> => {
  await Promise.all([prepareStorage(), prepareSystem(), prepareLife()])
}
