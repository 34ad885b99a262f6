import { useResizeObserver } from '@vueuse/core'
import { onScopeDispose, type Ref, toRef } from 'vue'
import { useScrollArea } from '@/router'

/**
 * The element lies over an edge of what scrolls around it: what sticks there keeps clear of it, lists end above it, and on a page it doesn't
 * hide the field that is typed into. Answers its height.
 */
export function coversEdge(element: Readonly<Ref<HTMLElement | null | undefined>>, edge: 'top' | 'bottom'): Readonly<Ref<number>> {
  const { covered } = useScrollArea()
  useResizeObserver(element, () => {
    covered[edge] = element.value?.offsetHeight ?? 0
  })
  onScopeDispose(() => {
    covered[edge] = 0
  })
  return toRef(covered, edge)
}
