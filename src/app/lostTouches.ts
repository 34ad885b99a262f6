/** For all that a finger came down on: what lay around it. */
const around = new WeakMap<EventTarget, EventTarget[]>()

function passOn(event: TouchEvent): void {
  const touched = event.target as Node
  if (touched.isConnected || touched !== event.currentTarget) return
  const heir = around.get(touched)!.find((target) => target instanceof Node && target.isConnected)
  const { type, touches, targetTouches, changedTouches } = event
  heir?.dispatchEvent(Object.assign(new Event(type, { bubbles: true }), { touches, targetTouches, changedTouches }))
}

/**
 * A finger is heard of only through what it came down on. Once that is taken out of the page, as a skeleton is when the rows come, a page or
 * a list that is being pulled would wait for the finger's end for ever. So what lay around it hears of the rest.
 */
export function followLostTouches(): void {
  const begin = (event: TouchEvent) => {
    const touched = event.target as HTMLElement
    around.set(touched, event.composedPath())
    for (const type of ['touchmove', 'touchend', 'touchcancel'] as const) touched.addEventListener(type, passOn, { passive: true })
  }
  addEventListener('touchstart', begin, { passive: true, capture: true })
}
