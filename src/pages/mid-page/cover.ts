import { promiseTimeout } from '@vueuse/core'
// Imported statically, so that it loads together with the preview, which the editor loads in advance. If it were loaded
// later, a release might have removed the file.
import { domToBlob } from 'modern-screenshot'
import { POSTER_ASSET_TIMEOUT_MS, readPicture } from '@/common/poster/pictures'
import { RequestError } from '@/common/service/client'
import { writeJpeg } from '@/platform/files/video'

async function dataUrlOf(address: string): Promise<string> {
  const file = await readPicture(address)
  return new Promise((done, fail) => {
    const reader = new FileReader()
    reader.onload = () => done(String(reader.result))
    reader.onerror = () => fail(reader.error)
    reader.readAsDataURL(file)
  })
}

/**
 * Waits until the visible pictures in a part of the page have loaded, but not longer than
 * `POSTER_ASSET_TIMEOUT_MS`. Never rejects.
 */
async function waitForPictures(region: HTMLElement): Promise<void> {
  const { bottom } = region.getBoundingClientRect()
  const waiting = [...region.querySelectorAll('img')].filter(
    (picture) => !picture.complete && picture.getBoundingClientRect().top < bottom,
  )
  const loaded = waiting.map(
    (picture) =>
      new Promise<void>((done) => {
        for (const event of ['load', 'error']) picture.addEventListener(event, () => done(), { once: true })
      }),
  )
  await Promise.race([Promise.all(loaded), promiseTimeout(POSTER_ASSET_TIMEOUT_MS)])
}

/**
 * Draws a part of the page as it shows on the screen, without anything that covers it. Resolves
 * with the path of a JPEG.
 */
export async function pictureOf(region: HTMLElement): Promise<string> {
  const { bottom } = region.getBoundingClientRect()
  const picture = await domToBlob(region, {
    scale: devicePixelRatio,
    backgroundColor: getComputedStyle(region).backgroundColor,
    font: false,
    fetchFn: async (address) => /^https?:/.test(address) && dataUrlOf(address),
    // Skips everything below the visible part, because a long page would take seconds.
    filter: (node) => !(node instanceof Element) || node.getBoundingClientRect().top < bottom,
    onCloneEachNode(node) {
      if (!(node instanceof HTMLElement)) return
      // Otherwise the picture would contain a scrollbar. Shadows are left out because they look smeared on iPhones.
      if (/auto|scroll/.test(node.style.overflow + node.style.overflowY)) node.style.overflow = 'hidden'
      node.style.boxShadow = 'none'
      // Shows the first picture of a carousel. Otherwise a moving carousel would show two halves.
      if (node.matches('.van-swipe__track, .van-swipe-item')) node.style.transform = 'none'
    },
  })
  return writeJpeg(picture, 82)
}

/** Draws the cover of a landing page, as `region` shows it. Resolves with the path of a JPEG. */
export async function drawCover(region: HTMLElement): Promise<string> {
  await waitForPictures(region)
  // The loaded pictures may have changed the layout.
  await new Promise(requestAnimationFrame)
  try {
    return await pictureOf(region)
  } catch (error) {
    console.warn('The cover could not be drawn', error)
    throw new RequestError({ msg: '封面生成失败' })
  }
}
