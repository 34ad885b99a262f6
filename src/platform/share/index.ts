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
  /** Opens the system's share sheet. Also resolves if the user closes it without sharing. */
  shareBySystem(options: SystemShare): Promise<void>
  /**
   * On Android, passes several pictures to QQ, or to WeChat, where the user chooses a chat. Rejects on other systems:
   * use `shareBySystem` there.
   */
  shareImagesTo(app: 'wechat' | 'qq', paths: string[]): Promise<void>
}

export const { shareBySystem, shareImagesTo } = lazily<ShareContract>(() =>
  inShell() ? import('./native') : import('./web'),
)
