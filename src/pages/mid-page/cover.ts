// Comes with the preview, which the editor prepares: loaded later, it might be gone after a release.
import { domToBlob } from 'modern-screenshot'
import { POSTER_ASSET_TIMEOUT_MS, readPicture } from '@/common/poster/pictures'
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

/** Waits until the pictures that show in a part of the page have come, but not for long. Never fails. */
export async function picturesShown(region: HTMLElement): Promise<void> {
  const { bottom } = region.getBoundingClientRect()
  const waiting = [...region.querySelectorAll('img')].filter((picture) => !picture.complete && picture.getBoundingClientRect().top < bottom)
  const loaded = waiting.map(
    (picture) =>
      new Promise<void>((done) => {
        for (const event of ['load', 'error']) picture.addEventListener(event, () => done(), { once: true })
      }),
  )
  await Promise.race([Promise.all(loaded), new Promise((done) => setTimeout(done, POSTER_ASSET_TIMEOUT_MS))])
}

/** A part of the page as it stands on the screen: the path of a JPEG. What lies over it isn't in it. */
export async function pictureOf(region: HTMLElement): Promise<string> {
  const { bottom } = region.getBoundingClientRect()
  const picture = await domToBlob(region, {
    scale: devicePixelRatio,
    backgroundColor: getComputedStyle(region).backgroundColor,
    font: false,
    fetchFn: async (address) => /^https?:/.test(address) && dataUrlOf(address),
    // A long page would take seconds.
    filter: (node) => !(node instanceof Element) || node.getBoundingClientRect().top < bottom,
    onCloneEachNode(node) {
      if (!(node instanceof HTMLElement)) return
      // Else there is a scrollbar in the picture. Shadows get smeared on iPhones.
      if (/auto|scroll/.test(node.style.overflow + node.style.overflowY)) node.style.overflow = 'hidden'
      node.style.boxShadow = 'none'
      // A carousel shows its first picture, not two halves while it turns.
      if (node.matches('.van-swipe__track, .van-swipe-item')) node.style.transform = 'none'
    },
  })
  return writeJpeg(picture, 82)
}
