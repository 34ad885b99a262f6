import { inShell, shellHas } from '../shell'
import { standIns } from '../standIns'
import type { TaobaoAuthorizationOptions, TaobaoOpenOptions } from './plugin'

const load = () => import('./plugin')

/** The Taobao SDK. Without it everything but `isPresent` and `openByUrl` fails. */
export const taobao = {
  isPresent: (): boolean => (inShell() ? shellHas('Taobao') : standIns.taobao !== 'missing'),
  /** `code` 0: ready. Once for the life of the process. */
  init: async () => (await load()).Taobao.init(),
  /** Opens a link in the Taobao app. Never fails: `status` tells whether the app opened. */
  openByUrl: async (options: TaobaoOpenOptions): Promise<{ status: boolean }> => {
    try {
      return await (await load()).Taobao.openByUrl(options)
    } catch (error) {
      console.warn('Taobao was not opened', error)
      return { status: false }
    }
  },
  /** Resolves once the user has signed in to Taobao. */
  login: async () => (await load()).Taobao.login(),
  /** After `login`: asks the user to authorise this app. */
  authorize: async (options: TaobaoAuthorizationOptions) => (await load()).Taobao.authorize(options),
  logout: async () => (await load()).Taobao.logout(),
}
