import { within } from '@/base/timeLimit'
import { drawPoster } from './draw'
import { exportCanvas } from './exportCanvas'
import { loadPicture, POSTER_ASSET_TIMEOUT_MS } from './pictures'
import type { PosterNode } from './tree'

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

interface Wanted {
  required: boolean
  retries: number
}

/** A tree's pictures by their addresses. One that stands in several places is loaded once. */
function picturesIn(node: PosterNode, found = new Map<string, Wanted>()): Map<string, Wanted> {
  const want = (address: string, { required = false, retries = 0 } = {}): void => {
    const before = found.get(address)
    found.set(address, { required: required || !!before?.required, retries: Math.max(retries, before?.retries ?? 0) })
  }
  if (node.type === 'box') for (const child of node.children) picturesIn(child, found)
  else if (node.type === 'picture' && typeof node.source === 'string') want(node.source, node)
  else if (node.type === 'qrCode' && node.logo) want(node.logo)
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
        console.warn('[poster] A picture is missing:', address, error)
        if (required) throw new Error('POSTER_COVER_FAIL', { cause: error })
        failedPictures.push(address)
      }
    }),
  )
  const canvas = drawPoster(poster, pictures, pixelWidth)
  return { path: await within(15_000, 'POSTER_RENDER_TIMEOUT', exportCanvas(canvas)), failedPictures }
}
