import { withTimeout } from '@/base/withTimeout'
import { isOffline } from '@/common/phone/isOffline'
import { getFileSize } from '@/platform/files'
import { type PosterNode, renderPoster } from '.'

/** The texts for the user, by a part of the error's message. */
const texts: [part: string, text: string][] = [
  ['OFFLINE', '网络不可用，请检查网络后重试'],
  ['NO_IMAGE', '商品图片还未加载完成，请稍后重试'],
  ['NO_QRCODE', '二维码还未生成，请稍后重试'],
  ['ASSET_TIMEOUT', '网络较慢，图片加载超时，请稍后重试'],
  ['RENDER_TIMEOUT', '海报渲染超时，请重试'],
  ['CORS_TAINT', '图片跨域受限，海报生成失败，请重试'],
]
/** Returns the message for the user when a poster fails. */
export function posterFailureText(error: unknown): string {
  const message = error instanceof Error ? error.message : ''
  return texts.find(([part]) => message.includes(part))?.[1] ?? '网络不佳，海报生成失败，请重试'
}

/** Whether the poster's picture is empty, which shows in its small file size. */
const isBlank = (path: string): Promise<boolean> =>
  withTimeout(getFileSize(path), 1500).then(
    (size) => size <= 2048,
    () => false,
  )

/**
 * Renders a poster that has to be correct even on a bad network. `assemble` loads what the poster needs and resolves
 * with its content. Rejects immediately without a network, after 15 seconds of loading, or if the picture is blank.
 */
export async function renderChecked(assemble: () => Promise<PosterNode>): Promise<string> {
  if (await isOffline()) throw new Error('POSTER_OFFLINE')
  const { path } = await renderPoster(await withTimeout(assemble(), 15_000, 'POSTER_ASSET_TIMEOUT'))
  if (await isBlank(path)) throw new Error('POSTER_BLANK')
  return path
}
