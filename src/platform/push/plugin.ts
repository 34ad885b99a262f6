import { type PluginListenerHandle, registerPlugin } from '@capacitor/core'

export interface PushMessage {
  data: { payload: unknown }
}

/** Not implemented in the native shells yet: it has to wrap the SDK of the push service. */
export interface PushPlugin {
  /** Resolves with the push service's id for this installation. Rejects if there is none yet. */
  getClientId(): Promise<{ clientId: string }>
  /** Removes the app's notifications from the system's tray. */
  clearNotifications(): Promise<void>
  /** Sets the number on the app's icon. 0 removes it. */
  setBadge(options: { count: number }): Promise<void>
  /**
   * Calls the listener when the user taps a notification, but not when one arrives. A tap that has started the app is
   * reported to the first listener.
   */
  addListener(event: 'tap', listener: (message: PushMessage) => void): Promise<PluginListenerHandle>
}

export const Push = registerPlugin<PushPlugin>('Push', { web: () => import('./web') })
