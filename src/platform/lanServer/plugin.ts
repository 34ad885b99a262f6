import { type PluginListenerHandle, registerPlugin } from '@capacitor/core'

/**
 * Not implemented in the native shells yet: a small TCP server on the phone, which the cloud billing service looks for
 * in the local network. It gives its token only to that service.
 */
export interface LanServerPlugin {
  /** Starts the server on a free port in this range. If that fails, this rejects or the port isn't positive. */
  startServerByJs(options: { minPort: number; maxPort: number }): Promise<{ port: number }>
  /** Resolves with the phone's address in the local network, or an empty text. */
  getLanIPByJs(): Promise<{ ip: string }>
  /** An empty text removes the token. */
  setTokenByJs(options: { value: string }): Promise<void>
  stopServerByJs(): Promise<void>
  /** Reports what the server does, for the debug log. */
  addListener(event: 'log', listener: (entry: { line: string }) => void): Promise<PluginListenerHandle>
}

export const LanServer = registerPlugin<LanServerPlugin>('RADedOzurod', { web: () => import('./web') })
