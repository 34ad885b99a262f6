/** What the finger came down on, and all that lay around it. */
let path: EventTarget[] = []

function passOn(event: TouchEvent): void {
  const heir = path.find((target) => target instanceof Node && target.isConnected)
  if (!heir || heir === event.target || event.target !== event.currentTarget) return
  const { type, touches, targetTouches, changedTouches } = event
  heir.dispatchEvent(Object.assign(new Event(type, { bubbles: true }), { touches, targetTouches, changedTouches }))
}

/**
 * A finger is heard of only through what it came down on. Once that is taken out of the page, as a skeleton is when the rows come, a page or
 * a list that is being pulled would wait for the finger's end for ever. So what lay around it hears of the rest.
 */
export function followLostTouches(): void {
  const begin = (event: TouchEvent) => {
    path = event.composedPath()
    const touched = event.target as HTMLElement
    for (const type of ['touchmove', 'touchend', 'touchcancel'] as const) touched.addEventListener(type, passOn, { passive: true })
  }
  addEventListener('touchstart', begin, { passive: true, capture: true })
}
