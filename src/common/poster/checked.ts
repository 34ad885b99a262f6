import { within } from '@/base/timeLimit'
import { isOffline } from '@/common/phone/isOffline'
import { getFileSize } from '@/platform/files'
import { type PosterNode, renderPoster } from '.'

const texts: [part: string, text: string][] = [
  ['OFFLINE', '网络不可用，请检查网络后重试'],
  ['NO_IMAGE', '商品图片还未加载完成，请稍后重试'],
  ['NO_QRCODE', '二维码还未生成，请稍后重试'],
  ['ASSET_TIMEOUT', '网络较慢，图片加载超时，请稍后重试'],
  ['RENDER_TIMEOUT', '海报渲染超时，请重试'],
  ['CORS_TAINT', '图片跨域受限，海报生成失败，请重试'],
]
/** What to tell the user when a poster fails. */
export function posterFailureText(error: unknown): string {
  const message = error instanceof Error ? error.message : ''
  return texts.find(([part]) => message.includes(part))?.[1] ?? '网络不佳，海报生成失败，请重试'
}

/** A poster that came out as an empty picture is a small file. */
const isBlank = (path: string): Promise<boolean> =>
  within(1500, 'No answer', getFileSize(path)).then(
    (size) => size <= 2048,
    () => false,
  )

/**
 * For a poster that has to come out right on a bad network, too: `assemble` loads what it needs and answers what is drawn. It fails
 * at once without a network, after 15 seconds of loading, and when the drawing is blank.
 */
export async function renderChecked(assemble: () => Promise<PosterNode>): Promise<string> {
  if (await isOffline()) throw new Error('POSTER_OFFLINE')
  const { path } = await renderPoster(await within(15_000, 'POSTER_ASSET_TIMEOUT', assemble()))
  if (await isBlank(path)) throw new Error('POSTER_BLANK')
  return path
}
