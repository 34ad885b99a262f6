import { until } from '@vueuse/core'
import { provide, type Ref, ref } from 'vue'
import { CAN_LOAD_PICTURES } from '@/components/picture/canLoadPictures'

/** How long the second step waits for the goods, in ms. */
const longestWait = 60

const afterNextPaint = (go: () => void) => requestAnimationFrame(() => setTimeout(go))

/**
 * Draws the home page in three steps: first the header, then everything else, then the pictures, which would delay the
 * texts. The second step waits a moment for the first goods, because the blocks and the goods both appear earlier when
 * they are drawn together. These steps were chosen by measuring, so measure the start again if you change them. The
 * returned value is true from the second step on.
 */
export function useFirstDrawing(haveGoodsLoaded: () => boolean): Readonly<Ref<boolean>> {
  const canDrawContent = ref(false)
  const areTextsDrawn = ref(false)
  provide(CAN_LOAD_PICTURES, areTextsDrawn)
  afterNextPaint(async () => {
    await until(haveGoodsLoaded).toBe(true, { timeout: longestWait })
    canDrawContent.value = true
    afterNextPaint(() => {
      areTextsDrawn.value = true
    })
  })
  return canDrawContent
}
