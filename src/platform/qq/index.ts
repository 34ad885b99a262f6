import type { QqShare } from './plugin'

export type { QqShare }

/** Shares a web page or a text with a QQ chat. Rejects if QQ is missing or refuses. */
export async function shareToQq(options: QqShare): Promise<void> {
  const { Qq } = await import('./plugin')
  await Qq.share(options)
}
