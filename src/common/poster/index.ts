import type { RenderedPoster, RenderOptions } from './render'
import type { PosterNode } from './tree'

export { box, type PosterNode, picture, qrCode, row, text } from './tree'

/**
 * Renders a poster, which is built with `box`, `row`, `text`, `picture` and `qrCode`, as a picture file. Rejects if a
 * required picture fails to load or a link is too long for a QR code.
 */
export async function renderPoster(poster: PosterNode, options?: RenderOptions): Promise<RenderedPoster> {
  const { render } = await import('./render')
  return render(poster, options)
}
