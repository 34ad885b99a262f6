import { inShell, shellHas } from '../shell'
import { standIns } from '../standIns'
import type { TaobaoAuthorizationOptions, TaobaoOpenOptions } from './plugin'

const load = () => import('./plugin')

/** The Taobao SDK. If it is missing, all functions except `isPresent` and `openByUrl` reject. */
export const taobao = {
  isPresent: (): boolean => (inShell() ? shellHas('Taobao') : standIns.taobao !== 'missing'),
  /** Call this once per start of the app. `code` 0 means that the SDK is ready. */
  init: async () => (await load()).Taobao.init(),
  /** Opens a link in the Taobao app. Never rejects: `status` is true if the app has opened. */
  openByUrl: async (options: TaobaoOpenOptions): Promise<{ status: boolean }> => {
    try {
      const { Taobao } = await load()
      return await Taobao.openByUrl(options)
    } catch (error) {
      console.warn('Taobao was not opened', error)
      return { status: false }
    }
  },
  /** Resolves once the user has signed in to Taobao. */
  login: async () => (await load()).Taobao.login(),
  /** Asks the user to authorise this app. Call `login` first. */
  authorize: async (options: TaobaoAuthorizationOptions) => (await load()).Taobao.authorize(options),
  logout: async () => (await load()).Taobao.logout(),
}
