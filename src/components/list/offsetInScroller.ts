import { useResizeObserver } from '@vueuse/core'
import { onMounted, type Ref, ref, shallowRef } from 'vue'
import { onPageScroll, useScrollArea } from '@/router'

/** A tab that doesn't show, for example, has no place. */
export const isDisplayed = (element: HTMLElement | null | undefined): boolean => Boolean(element) && element!.offsetParent !== null

/** How far below the top of its scroller an element begins, in px, however far that is scrolled. */
export function offsetIn(scroller: HTMLElement, element: HTMLElement): number {
  let top = 0
  for (let box: HTMLElement | null = element; box && box !== scroller; box = box.offsetParent as HTMLElement | null) top += box.offsetTop
  return top
}

/** The same of an element in this component. Follows what grows above it, and stays as it was while the element isn't displayed. */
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
  // A page of fixed height doesn't resize when something in it grows.
  onPageScroll(measure)
  return offset
}
