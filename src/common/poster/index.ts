import type { PosterNode } from './tree'

export { box, type PosterNode, picture, qrCode, row, text } from './tree'

export interface RenderOptions {
  /** How long to wait for the pictures, in ms. */
  pictureTimeout?: number
  /** Of the file. */
  pixelWidth?: number
}

export interface RenderedPoster {
  /** A PNG file. An `<img>` shows `toShownUrl(path)`. */
  path: string
  /** The addresses that gave no picture in time, or that may not be read: a grey field stands in their place. */
  failedPictures: string[]
}

/** Draws a declared poster into a picture file. Fails when a required picture does, or a link is too long for a QR code. */
export async function renderPoster(poster: PosterNode, options?: RenderOptions): Promise<RenderedPoster> {
  const { render } = await import('./render')
  return render(poster, options)
}
