import type { PushMessage } from './plugin'

const load = () => import('./plugin')

/** Resolves with the id by which the push service reaches this phone. Rejects if there is none yet. */
export async function getPushClientId(): Promise<string> {
  const { Push } = await load()
  const { clientId } = await Push.getClientId()
  return clientId
}

/** Calls the listener when the user taps a push notification. Returns a function that stops it. */
export function onPushTap(listener: (message: PushMessage) => void): () => void {
  const listening = load().then(({ Push }) => Push.addListener('tap', listener))
  listening.catch((error: unknown) => console.warn('Taps on push notifications can not be received', error))
  return () => void listening.then(({ remove }) => remove())
}

/** Removes the app's notifications from the system's tray. */
export const clearNotifications = async (): Promise<void> => (await load()).Push.clearNotifications()

/** Sets the number on the app's icon. 0 removes it. */
export const setBadge = async (count: number): Promise<void> => (await load()).Push.setBadge({ count })
