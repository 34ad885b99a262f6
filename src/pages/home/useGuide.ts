import { promiseTimeout, useResizeObserver } from '@vueuse/core'
import { onMounted, onScopeDispose, type Ref, ref, shallowRef } from 'vue'
import { latest } from '@/common/answers/latest'
import { onHide, onShow, usePage } from '@/router'
import { coverPage } from './coverPage'
import type { GuideStep } from './guideConfig'
import { type Box, findGuideElement, scrollIntoPlace } from './guidePlaces'

/** Leads over the page, one step after the other. `layer` lies over the whole page. */
export function useGuide(steps: readonly GuideStep[], layer: Readonly<Ref<HTMLElement | null>>, finish: () => void) {
  const page = usePage()
  const currentGuideIndex = ref(0)
  /** Where the element of the current step is. */
  const place = shallowRef<Box>()
  const screen = shallowRef({ width: 0, height: 0 })
  let element: Element | undefined
  const ask = latest()

  /** Within the page. Nothing while the element isn't drawn. */
  function boxOf(shown: Element | null | undefined): Box | undefined {
    const { left = 0, top = 0, width = 0, height = 0 } = shown?.getBoundingClientRect() ?? {}
    const around = layer.value?.getBoundingClientRect()
    return around && width && height ? { left: left - around.left, top: top - around.top, width, height } : undefined
  }
  function measure(): void {
    if (!element || !layer.value) return
    screen.value = { width: layer.value.offsetWidth, height: layer.value.offsetHeight }
    place.value = boxOf(element) ?? place.value
  }
  // What loads above the element moves it.
  useResizeObserver(() => [layer.value, page.scroller.firstElementChild as HTMLElement], measure)

  /** It may still be loading. */
  async function find(selector: string): Promise<{ found: Element; box: Box } | undefined> {
    for (let look = 0; look < 15; look++) {
      if (look) await promiseTimeout(80)
      const found = findGuideElement(page.scroller, selector)
      const box = boxOf(found)
      if (found && box) return { found, box }
    }
  }

  let isSearching = false
  async function showStep(first: number): Promise<void> {
    // The user may tap on impatiently meanwhile.
    if (isSearching) return
    isSearching = true
    await search(first)
    isSearching = false
  }
  async function search(first: number): Promise<void> {
    const isLatest = ask()
    for (let index = first; index < steps.length; index++) {
      const result = await find(steps[index]!.selector)
      if (!isLatest()) return
      if (!result) continue
      const distance = scrollIntoPlace(result.box, layer.value!.offsetHeight, page.covered.top)
      if (distance) {
        page.scrollTo(Math.max(0, page.scroller.scrollTop + distance))
        await promiseTimeout(80)
        if (!isLatest()) return
      }
      element = result.found
      currentGuideIndex.value = index
      place.value = result.box
      return measure()
    }
    finish()
  }

  const scrolledBefore = page.scroller.scrollTop
  coverPage(true)
  // The other tabs have the tab bar, too.
  onHide(() => coverPage(false))
  onShow(() => coverPage(true))
  onMounted(async () => {
    await promiseTimeout(120)
    void showStep(0)
  })
  onScopeDispose(() => {
    ask()
    coverPage(false)
    page.scrollTo(scrolledBefore)
  })

  return { currentGuideIndex, place, screen, nextGuide: () => showStep(currentGuideIndex.value + 1) }
}
