import { writePicture } from '@/platform/files'
import type { RenderedPoster, RenderOptions } from '.'
import { drawPoster } from './draw'
import { loadPicture, POSTER_ASSET_TIMEOUT_MS } from './pictures'
import { within } from './timeLimit'
import type { PosterNode } from './tree'

/** The addresses of a tree's pictures, and whether the poster needs them. */
function picturesIn(node: PosterNode, found = new Map<string, boolean>()): Map<string, boolean> {
  if (node.type === 'box') for (const child of node.children) picturesIn(child, found)
  else if (node.type === 'picture' && typeof node.source === 'string')
    found.set(node.source, Boolean(node.required) || Boolean(found.get(node.source)))
  else if (node.type === 'qrCode' && node.logo && !found.has(node.logo)) found.set(node.logo, false)
  return found
}

function exported(canvas: HTMLCanvasElement): string {
  try {
    return canvas.toDataURL('image/png')
  } catch (error) {
    throw new Error(/taint|security|insecure/i.test(String(error)) ? 'POSTER_CORS_TAINT' : 'POSTER_EXPORT_FAIL', { cause: error })
  }
}

export async function render(
  poster: PosterNode,
  { pictureTimeout = POSTER_ASSET_TIMEOUT_MS, pixelWidth = 1080 }: RenderOptions = {},
): Promise<RenderedPoster> {
  const pictures = new Map<string, HTMLImageElement>()
  const failedPictures: string[] = []
  await Promise.all(
    Array.from(picturesIn(poster), async ([address, required]) => {
      try {
        pictures.set(address, await loadPicture(address, { timeout: pictureTimeout }))
      } catch (error) {
        console.warn('[poster] A picture is missing:', address, error)
        if (required) throw new Error('POSTER_COVER_FAIL', { cause: error })
        failedPictures.push(address)
      }
    }),
  )
  const canvas = drawPoster(poster, pictures, pixelWidth)
  return { path: await within(15_000, 'POSTER_RENDER_TIMEOUT', writePicture(exported(canvas))), failedPictures }
}
