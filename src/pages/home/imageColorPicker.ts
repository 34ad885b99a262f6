import { loadPicture } from '@/common/poster/pictures'

const width = 32
const height = 8
/** How many rows of pixels count as the lower edge. */
const rows = 2

/**
 * Resolves with the average colour of a picture's lower edge as CSS, or with an empty string if
 * the picture can't be read.
 */
export async function imageColorPicker(url: string): Promise<string> {
  try {
    const picture = await loadPicture(url)
    const canvas = Object.assign(document.createElement('canvas'), { width, height })
    const context = canvas.getContext('2d')!
    context.drawImage(picture, 0, 0, width, height)
    const { data } = context.getImageData(0, height - rows, width, rows)
    // Each pixel has four numbers: red, green, blue and alpha.
    const average = (channel: number) => {
      const values = data.filter((_, index) => index % 4 === channel)
      const sum = values.reduce((total, value) => total + value, 0)
      return Math.round(sum / values.length)
    }
    return `rgb(${[0, 1, 2].map(average).join(', ')})`
  } catch (error) {
    console.debug('[picture] 取色失败', error)
    return ''
  }
}
