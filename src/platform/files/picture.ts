import { fromBase64 } from '../base64'

/** The first bytes of each type of picture. They show the type reliably, unlike the file's name. */
const signatures: [type: string, test: RegExp][] = [
  ['jpeg', /^\xff\xd8\xff/],
  ['png', /^\x89PNG/],
  ['gif', /^GIF8/],
  ['webp', /^RIFF.{4}WEBP/s],
]

async function pictureType(file: Blob): Promise<string> {
  const bytes = new Uint8Array(await file.slice(0, 12).arrayBuffer())
  const start = String.fromCharCode(...bytes)
  const type = signatures.find(([, test]) => test.test(start))?.[0] ?? /^image\/([\w-]+)/.exec(file.type)?.[1]
  if (!type) throw new Error('The file is not a picture')
  return type
}

async function open<T>(file: Blob, use: (picture: HTMLImageElement) => T | Promise<T>): Promise<T> {
  const picture = new Image()
  picture.src = URL.createObjectURL(file)
  try {
    await picture.decode()
    return await use(picture)
  } finally {
    URL.revokeObjectURL(picture.src)
  }
}

export const describePicture = async (file: Blob): Promise<{ type: string; width: number; height: number }> => {
  const type = await pictureType(file)
  return open(file, ({ naturalWidth: width, naturalHeight: height }) => ({ type, width, height }))
}

/** In px. iPhones draw nothing on a larger canvas, and their own photos are larger. */
const largestArea = 4096 ** 2

/** Converts a picture to another format, with no side longer than `longest` px. The quality is between 0 and 1. */
export const redraw = (
  file: Blob,
  type: 'image/png' | 'image/jpeg',
  quality?: number,
  longest = Number.POSITIVE_INFINITY,
): Promise<Blob> =>
  open(file, (picture) => {
    const canvas = document.createElement('canvas')
    const { naturalWidth, naturalHeight } = picture
    const scale = Math.min(
      1,
      longest / Math.max(naturalWidth, naturalHeight),
      Math.sqrt(largestArea / (naturalWidth * naturalHeight)),
    )
    canvas.width = Math.floor(naturalWidth * scale)
    canvas.height = Math.floor(naturalHeight * scale)
    const context = canvas.getContext('2d')
    if (!context) throw new Error('The picture can not be drawn')
    if (type === 'image/jpeg') {
      // JPEG has no transparency, so transparent parts would become black.
      context.fillStyle = '#fff'
      context.fillRect(0, 0, canvas.width, canvas.height)
    }
    context.drawImage(picture, 0, 0, canvas.width, canvas.height)
    return new Promise<Blob>((done, fail) =>
      canvas.toBlob(
        (drawn) => (drawn ? done(drawn) : fail(new Error('The picture can not be written'))),
        type,
        quality,
      ),
    ).finally(() => {
      // Otherwise iPhones free the canvas's memory late.
      canvas.width = 0
    })
  })

function decoded(dataUrl: string): Blob {
  const [, base64] = /^data:image\/[^,]*;base64,(.+)$/s.exec(dataUrl) ?? []
  if (!base64) throw new Error('The text is not a Base64 picture')
  return new Blob([fromBase64(base64)])
}

/** Converts a picture, which may be a Base64 data URL, to PNG. */
export async function pngOf(picture: Blob | string): Promise<Blob> {
  const file = typeof picture === 'string' ? decoded(picture) : picture
  return (await pictureType(file)) === 'png' ? file : redraw(file, 'image/png')
}

let fileCount = 0
/** Returns a file name that no other file of the app has. */
export const uniqueFileName = (extension: string): string => `${Date.now()}-${++fileCount}.${extension}`

/** Returns the file extension in a URL or path, or an empty text. */
export const extensionOf = (url: string): string =>
  /\.(\w{2,5})(?:[?#]|$)/.exec(url.slice(url.lastIndexOf('/')))?.[1]?.toLowerCase() ?? ''
