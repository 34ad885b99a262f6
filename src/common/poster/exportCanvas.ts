import { writePicture } from '@/platform/files'

const pngOf = (canvas: HTMLCanvasElement): Promise<Blob> =>
  new Promise((done, fail) => {
    try {
      canvas.toBlob((picture) => (picture ? done(picture) : fail(new Error('POSTER_EXPORT_EMPTY'))), 'image/png')
    } catch (cause) {
      fail(new Error(/taint|security|insecure/i.test(String(cause)) ? 'POSTER_CORS_TAINT' : 'POSTER_EXPORT_FAIL', { cause }))
    }
  })

/** Writes what was drawn into a PNG file; the canvas is empty afterwards. */
export async function exportCanvas(canvas: HTMLCanvasElement): Promise<string> {
  try {
    return await writePicture(await pngOf(canvas))
  } finally {
    // iPhones give all canvases of a page a common memory, and free it late.
    canvas.width = 0
  }
}
