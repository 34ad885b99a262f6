import { withTimeout } from '@/base/withTimeout'
import { drawPoster } from './draw'
import { exportCanvas } from './exportCanvas'
import { loadPicture, POSTER_ASSET_TIMEOUT_MS } from './pictures'
import type { PosterNode } from './tree'

export interface RenderOptions {
  /** How long to wait for each attempt to load a picture, in ms. */
  pictureTimeout?: number
  /** The width of the picture file. */
  pixelWidth?: number
}

export interface RenderedPoster {
  /** A PNG file. To show it in an `<img>`, use `toShownUrl(path)`. */
  path: string
  /**
   * The URLs of the pictures that didn't load in time or can't be read. The poster shows a grey placeholder instead.
   */
  failedPictures: string[]
}

interface PictureOptions {
  required: boolean
  retries: number
}

/** Returns the pictures in a tree by URL, so that one that is used several times is loaded only once. */
function picturesIn(node: PosterNode, found = new Map<string, PictureOptions>()): Map<string, PictureOptions> {
  const add = (address: string, { required = false, retries = 0 } = {}): void => {
    const before = found.get(address)
    found.set(address, { required: required || !!before?.required, retries: Math.max(retries, before?.retries ?? 0) })
  }
  if (node.type === 'box') for (const child of node.children) picturesIn(child, found)
  else if (node.type === 'picture' && typeof node.source === 'string') add(node.source, node)
  else if (node.type === 'qrCode' && node.logo) add(node.logo)
  return found
}

export async function render(
  poster: PosterNode,
  { pictureTimeout = POSTER_ASSET_TIMEOUT_MS, pixelWidth = 1080 }: RenderOptions = {},
): Promise<RenderedPoster> {
  const pictures = new Map<string, HTMLImageElement>()
  const failedPictures: string[] = []
  await Promise.all(
    Array.from(picturesIn(poster), async ([address, { required, retries }]) => {
      try {
        pictures.set(address, await loadPicture(address, { timeout: pictureTimeout, retries }))
      } catch (error) {
        console.warn('[poster] A picture could not be loaded:', address, error)
        if (required) throw new Error('POSTER_COVER_FAIL', { cause: error })
        failedPictures.push(address)
      }
    }),
  )
  const canvas = drawPoster(poster, pictures, pixelWidth)
  return { path: await withTimeout(exportCanvas(canvas), 15_000, 'POSTER_RENDER_TIMEOUT'), failedPictures }
}
