import { type PluginListenerHandle, registerPlugin } from '@capacitor/core'

export interface PushMessage {
  data: { payload: unknown }
}

/** To be implemented by the native shell over the push service. */
export interface PushPlugin {
  /** The id by which the push service knows this installation. Rejects while it has none. */
  getClientId(): Promise<{ clientId: string }>
  /** Removes the app's notifications from the system's tray. */
  clearNotifications(): Promise<void>
  /** The number on the app's icon; 0 removes it. */
  setBadge(options: { count: number }): Promise<void>
  /** The user has tapped a notification; one that merely arrives tells nothing. The tap that started the app waits for the first listener. */
  addListener(event: 'tap', listener: (message: PushMessage) => void): Promise<PluginListenerHandle>
}

export const Push = registerPlugin<PushPlugin>('Push', { web: () => import('./web') })
