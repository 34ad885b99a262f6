import { useResizeObserver } from '@vueuse/core'
import { onMounted, type Ref, ref, shallowRef } from 'vue'
import { onPageScroll, usePage } from '@/router'

/** How far below the top of its page an element begins, in px, wherever the page is scrolled to. Follows what grows above it. */
export function useOffsetInPage(element: Readonly<Ref<HTMLElement | null>>): Ref<number> {
  const { scroller } = usePage()
  const offset = ref(0)

  function measure() {
    let top = 0
    for (let box = element.value; box && box !== scroller; box = box.offsetParent as HTMLElement | null) top += box.offsetTop
    offset.value = top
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
