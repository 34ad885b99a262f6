const BELOW = '0px 0px 200px 0px'
const SILENCE = 3000

interface Watch {
  show: () => void
  silence: ReturnType<typeof setTimeout>
}
const watches = new Map<Element, Watch>()
let observer: IntersectionObserver | undefined

function end(element: Element): void {
  clearTimeout(watches.get(element)?.silence)
  watches.delete(element)
  observer?.unobserve(element)
}

function report(entries: IntersectionObserverEntry[]): void {
  for (const { target, isIntersecting, intersectionRatio } of entries) {
    const watch = watches.get(target)
    clearTimeout(watch?.silence)
    if (!isIntersecting && !intersectionRatio) continue
    end(target)
    watch?.show()
  }
}

/**
 * Calls back once, when the element is on the screen or less than 200 px below it, or when nothing has told for three seconds
 * where it is. Answers how to stop waiting.
 */
export function whenNearScreen(element: Element, show: () => void): () => void {
  try {
    // The page's own scroller cuts off what lies below the screen: it needs the margin, too.
    observer ??= new IntersectionObserver(report, { rootMargin: BELOW, scrollMargin: BELOW })
    observer.observe(element)
  } catch {
    show()
    return () => {}
  }
  const silence = setTimeout(() => {
    end(element)
    show()
  }, SILENCE)
  watches.set(element, { show, silence })
  return () => end(element)
}
