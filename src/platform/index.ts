import { prepareLifecycle } from './lifecycle'
import { prepareStorage } from './storage'
import { prepareSystem } from './system'

/**
 * Call and await this before creating the app. Storage, system information and launch arguments can be read
 * synchronously afterwards.
 */
export const preparePlatform = async (): Promise<void> => {
  await Promise.all([prepareStorage(), prepareSystem(), prepareLifecycle()])
}
