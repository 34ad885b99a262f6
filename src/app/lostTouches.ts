/** For each touched element, the elements around it when the touch began. */
const ancestors = new WeakMap<EventTarget, EventTarget[]>()

function forward(event: TouchEvent): void {
  const touched = event.target as Node
  if (touched.isConnected || touched !== event.currentTarget) return
  const receiver = ancestors.get(touched)!.find((target) => target instanceof Node && target.isConnected)
  const { type, touches, targetTouches, changedTouches } = event
  receiver?.dispatchEvent(Object.assign(new Event(type, { bubbles: true }), { touches, targetTouches, changedTouches }))
}

/**
 * Browsers send all events of a touch to the element where it began. If that element is removed, as a skeleton is when
 * its rows have loaded, a page or list that is being pulled would never know that the touch has ended. So the element
 * around it gets the other events.
 */
export function forwardLostTouches(): void {
  const begin = (event: TouchEvent) => {
    const touched = event.target as HTMLElement
    ancestors.set(touched, event.composedPath())
    for (const type of ['touchmove', 'touchend', 'touchcancel'] as const)
      touched.addEventListener(type, forward, { passive: true })
  }
  addEventListener('touchstart', begin, { passive: true, capture: true })
}
