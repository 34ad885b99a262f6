import type { PushMessage } from './plugin'

const load = () => import('./plugin')

/** The id by which the push service reaches this phone. Fails while there is none. */
export const getPushClientId = async (): Promise<string> => (await (await load()).Push.getClientId()).clientId

/** The user has tapped a push. Returns the function that stops listening. */
export function onPushTap(listener: (message: PushMessage) => void): () => void {
  const handle = load().then(({ Push }) => Push.addListener('tap', listener))
  handle.catch((error: unknown) => console.warn('No pushes arrive', error))
  return () => void handle.then(({ remove }) => remove())
}

/** Removes the app's notifications from the system's tray. */
export const clearNotifications = async (): Promise<void> => (await load()).Push.clearNotifications()

/** The number on the app's icon; 0 removes it. */
export const setBadge = async (count: number): Promise<void> => (await load()).Push.setBadge({ count })
