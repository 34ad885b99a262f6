import { promiseTimeout, useResizeObserver } from '@vueuse/core'
import { onMounted, onScopeDispose, type Ref, ref, shallowRef } from 'vue'
import { onHide, onShow, usePage } from '@/router'
import type { GuideStep } from './guideConfig'
import { type Box, findGuideElement, scrollIntoPlace } from './guidePlaces'
import { setHomeCovered } from './setHomeCovered'

/** In ms. After the page has changed, its parts get this time to reach their places before they are measured. */
const settlingTime = 80

/** Shows the steps of the guide one after the other. `layer` is the element that covers the whole page. */
export function useGuide(steps: readonly GuideStep[], layer: Readonly<Ref<HTMLElement | null>>, finish: () => void) {
  const page = usePage()
  const currentGuideIndex = ref(0)
  /** Where the current step's element is. */
  const elementBox = shallowRef<Box>()
  const screen = shallowRef({ width: 0, height: 0 })
  let element: Element | undefined
  let isClosed = false

  /** Returns an element's position relative to `layer`, or undefined while the element isn't drawn. */
  function boxOf(shown: Element | null | undefined): Box | undefined {
    const { left = 0, top = 0, width = 0, height = 0 } = shown?.getBoundingClientRect() ?? {}
    const around = layer.value?.getBoundingClientRect()
    return around && width && height ? { left: left - around.left, top: top - around.top, width, height } : undefined
  }
  function measure(): void {
    if (!element || !layer.value) return
    screen.value = { width: layer.value.offsetWidth, height: layer.value.offsetHeight }
    elementBox.value = boxOf(element) ?? elementBox.value
  }
  // Content that loads above the element moves it.
  useResizeObserver(() => [layer.value, page.scroller.firstElementChild as HTMLElement], measure)

  /** Looks for a step's element repeatedly for about a second, because it may still be loading. */
  async function find(selector: string): Promise<{ found: Element; box: Box } | undefined> {
    for (let attempt = 0; attempt < 15; attempt++) {
      if (attempt > 0) await promiseTimeout(settlingTime)
      const found = findGuideElement(page.scroller, selector)
      const box = boxOf(found)
      if (found && box) return { found, box }
    }
  }

  /**
   * Shows the step with this index. If its element isn't on the page, shows the next one. After the
   * last step, the guide ends.
   */
  async function showStep(first: number): Promise<void> {
    for (let index = first; index < steps.length; index++) {
      const result = await find(steps[index]!.selector)
      if (isClosed) return
      if (!result) continue
      const distance = scrollIntoPlace(result.box, layer.value!.offsetHeight, page.covered.top)
      if (distance) {
        page.scrollTo(Math.max(0, page.scroller.scrollTop + distance))
        await promiseTimeout(settlingTime)
        if (isClosed) return
      }
      element = result.found
      currentGuideIndex.value = index
      elementBox.value = result.box
      return measure()
    }
    finish()
  }
  let isSearching = false
  /** Ignores taps while the next element is being looked for. */
  async function nextGuide(): Promise<void> {
    if (isSearching) return
    isSearching = true
    await showStep(currentGuideIndex.value + 1)
    isSearching = false
  }

  const scrolledBefore = page.scroller.scrollTop
  setHomeCovered(true)
  // The other tabs share the tab bar and need it back.
  onHide(() => setHomeCovered(false))
  onShow(() => setHomeCovered(true))
  onMounted(async () => {
    // The page has become higher, because the tab bar is hidden.
    await promiseTimeout(120)
    void showStep(0)
  })
  onScopeDispose(() => {
    isClosed = true
    setHomeCovered(false)
    page.scrollTo(scrolledBefore)
  })

  return { currentGuideIndex, elementBox, screen, nextGuide }
}
