import { writePicture } from '@/platform/files'

const pngOf = (canvas: HTMLCanvasElement): Promise<Blob> =>
  new Promise((done, fail) => {
    try {
      canvas.toBlob((picture) => (picture ? done(picture) : fail(new Error('POSTER_EXPORT_EMPTY'))), 'image/png')
    } catch (cause) {
      fail(
        new Error(/taint|security|insecure/i.test(String(cause)) ? 'POSTER_CORS_TAINT' : 'POSTER_EXPORT_FAIL', {
          cause,
        }),
      )
    }
  })

/** Writes the canvas into a PNG file and resolves with its path. The canvas is empty afterwards. */
export async function exportCanvas(canvas: HTMLCanvasElement): Promise<string> {
  try {
    return await writePicture(await pngOf(canvas))
  } finally {
    // On iPhones all canvases of a page share one memory limit, and unused ones are freed late.
    canvas.width = 0
  }
}
