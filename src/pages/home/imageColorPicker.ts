import { loadPicture } from '@/common/poster/pictures'

const [width, height] = [32, 8]
/** At the lower edge. */
const rows = 2

/** The average colour of a picture's lower edge, as CSS. Empty where the picture can't be read. */
export async function imageColorPicker(url: string): Promise<string> {
  try {
    const picture = await loadPicture(url)
    const canvas = Object.assign(document.createElement('canvas'), { width, height })
    const brush = canvas.getContext('2d')!
    brush.drawImage(picture, 0, 0, width, height)
    const { data } = brush.getImageData(0, height - rows, width, rows)
    // Four numbers a pixel: red, green, blue, and how solid it is.
    const average = (channel: number) =>
      Math.round(data.filter((_, at) => at % 4 === channel).reduce((sum, part) => sum + part, 0) / (width * rows))
    return `rgb(${[0, 1, 2].map(average).join(', ')})`
  } catch (error) {
    console.debug('[picture] 取色失败', error)
    return ''
  }
}
