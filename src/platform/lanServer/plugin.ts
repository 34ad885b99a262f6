import { type PluginListenerHandle, registerPlugin } from '@capacitor/core'

/**
 * To be implemented by the native shell: a small TCP server on the phone, which the service's check looks for in the local network.
 * It gives its token to that check alone.
 */
export interface LanServerPlugin {
  /** On a free port of this range. Rejects, or answers no positive port, where it can't. */
  startServerByJs(options: { minPort: number; maxPort: number }): Promise<{ port: number }>
  /** The phone's address in the local network, or the empty text. */
  getLanIPByJs(): Promise<{ ip: string }>
  /** The empty text clears it. */
  setTokenByJs(options: { value: string }): Promise<void>
  stopServerByJs(): Promise<void>
  /** What the server does, for the debug log. */
  addListener(event: 'log', listener: (entry: { line: string }) => void): Promise<PluginListenerHandle>
}

export const LanServer = registerPlugin<LanServerPlugin>('RADedOzurod', { web: () => import('./web') })
