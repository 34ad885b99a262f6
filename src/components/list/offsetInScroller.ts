import { useResizeObserver } from '@vueuse/core'
import { onMounted, type Ref, ref, shallowRef } from 'vue'
import { onPageScroll, useScrollArea } from '@/router'

/** False for an element in a hidden tab, for example: it has no position. */
export const isDisplayed = (element: HTMLElement | null | undefined): boolean =>
  Boolean(element) && element!.offsetParent !== null

/**
 * The distance in px from the top of the scroller's contents to the element. It doesn't change when the user scrolls.
 */
export function offsetIn(scroller: HTMLElement, element: HTMLElement): number {
  let top = 0
  for (let box: HTMLElement | null = element; box && box !== scroller; box = box.offsetParent as HTMLElement | null)
    top += box.offsetTop
  return top
}

/**
 * The `offsetIn` of an element in this component, as a ref. It is updated when something above the element grows, and
 * keeps its last value while the element isn't displayed.
 */
export function useOffsetInScroller(element: Readonly<Ref<HTMLElement | null | undefined>>): Ref<number> {
  const { scroller } = useScrollArea()
  const offset = ref(0)
  const measure = () => {
    if (isDisplayed(element.value)) offset.value = offsetIn(scroller, element.value!)
  }

  const contents = shallowRef<HTMLElement[]>([])
  useResizeObserver(contents, measure)
  onMounted(() => {
    contents.value = [...scroller.children] as HTMLElement[]
    measure()
  })
  // The observer above misses changes on a page of fixed height, because the page's own size stays the same
  // when something in it grows.
  onPageScroll(measure)
  return offset
}
