import type { RenderedPoster, RenderOptions } from './render'
import type { PosterNode } from './tree'

export { box, type PosterNode, picture, qrCode, row, text } from './tree'

/** Draws a declared poster into a picture file. Fails when a required picture does, or a link is too long for a QR code. */
export async function renderPoster(poster: PosterNode, options?: RenderOptions): Promise<RenderedPoster> {
  const { render } = await import('./render')
  return render(poster, options)
}
