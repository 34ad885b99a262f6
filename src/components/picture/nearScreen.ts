const MARGIN = '0px 0px 200px 0px'
const TIMEOUT = 3000

interface Watch {
  show: () => void
  timer: ReturnType<typeof setTimeout>
}
const watches = new Map<Element, Watch>()
let observer: IntersectionObserver | undefined

function stopWaiting(element: Element): void {
  clearTimeout(watches.get(element)?.timer)
  watches.delete(element)
  observer?.unobserve(element)
}

function report(entries: IntersectionObserverEntry[]): void {
  for (const { target, isIntersecting, intersectionRatio } of entries) {
    const watch = watches.get(target)
    clearTimeout(watch?.timer)
    if (!isIntersecting && !intersectionRatio) continue
    stopWaiting(target)
    watch?.show()
  }
}

/**
 * Calls `show` once, when the element is on the screen or less than 200px below it, or if the browser doesn't report
 * its position within three seconds. Returns a function that stops waiting.
 */
export function whenNearScreen(element: Element, show: () => void): () => void {
  try {
    // The page scrolls inside an element that clips what is below the screen, so that element needs the margin, too.
    observer ??= new IntersectionObserver(report, { rootMargin: MARGIN, scrollMargin: MARGIN })
    observer.observe(element)
  } catch {
    show()
    return () => {}
  }
  const timer = setTimeout(() => {
    stopWaiting(element)
    show()
  }, TIMEOUT)
  watches.set(element, { show, timer })
  return () => stopWaiting(element)
}
