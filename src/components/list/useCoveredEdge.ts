import { useResizeObserver } from '@vueuse/core'
import { onScopeDispose, type Ref, toRef } from 'vue'
import { useScrollArea } from '@/router'

/**
 * Reserves the space of an element that covers the top or bottom edge of a page or scroll area: sticky elements
 * keep clear of it, lists end above it, and on a page it doesn't hide the input field that has the focus. Returns
 * the element's height in px.
 */
export function useCoveredEdge(
  element: Readonly<Ref<HTMLElement | null | undefined>>,
  edge: 'top' | 'bottom',
): Readonly<Ref<number>> {
  const { covered } = useScrollArea()
  useResizeObserver(element, () => {
    covered[edge] = element.value?.offsetHeight ?? 0
  })
  onScopeDispose(() => {
    covered[edge] = 0
  })
  return toRef(covered, edge)
}
