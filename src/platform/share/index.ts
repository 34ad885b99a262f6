import { lazily } from '../lazily'
import { inShell } from '../shell'

export interface SystemShare {
  title?: string
  text?: string
  href?: string
  /** Paths of local files. */
  files?: string[]
}

export interface ShareContract {
  /** The system's own share sheet. A user who closes it has not failed. */
  shareBySystem(options: SystemShare): Promise<void>
  /** Android: hands several pictures to WeChat (which asks for the chat) or QQ. Fails elsewhere: there `shareBySystem` does it. */
  shareImagesTo(app: 'wechat' | 'qq', paths: string[]): Promise<void>
}

export const { shareBySystem, shareImagesTo } = lazily<ShareContract>(() => (inShell() ? import('./native') : import('./web')))
