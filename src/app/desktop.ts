import { nav } from '@/router'
import './desktop.css'

/** For developers on a desktop: the mouse drags like a finger, and Esc works like the phone's back key. */

const asTouch = {
  pointerdown: 'touchstart',
  pointermove: 'touchmove',
  pointerup: 'touchend',
  pointercancel: 'touchcancel',
}

/** The element on which the mouse button was pressed, and the latest position of the mouse. */
let press: { target: Element; x: number; y: number } | undefined
let dragged = false

/**
 * Scrolls what a finger would scroll. Stops at fixed elements, so that nothing beneath a popup or a bar is scrolled.
 */
function scroll(target: Element, across: number, down: number): void {
  for (let box: Element | null = target; box; box = box.parentElement) {
    const { overflowX, overflowY, position } = getComputedStyle(box)
    if (/auto|scroll/.test(overflowX)) box.scrollLeft -= across
    if (/auto|scroll/.test(overflowY) && box.scrollHeight > box.clientHeight) {
      box.scrollBy({ top: -down, behavior: 'instant' })
      return
    }
    if (position === 'fixed') return
  }
}

function handlePointer(event: PointerEvent): void {
  const { type, pointerType, clientX, clientY } = event
  if (pointerType !== 'mouse' || event.button > 0) return
  if (type === 'pointerdown') {
    const target = event.target as Element
    dragged = false
    press = target.closest('input, textarea') ? undefined : { target, x: clientX, y: clientY }
  }
  if (!press) return
  const { target, x, y } = press
  const finger = {
    identifier: 0,
    target,
    clientX,
    clientY,
    pageX: clientX,
    pageY: clientY,
    screenX: clientX,
    screenY: clientY,
  }
  const touches = type === 'pointerdown' || type === 'pointermove' ? [finger] : []
  // This isn't a `TouchEvent`, because some desktop browsers don't have that class.
  const touch = new Event(asTouch[type as keyof typeof asTouch], { bubbles: true, cancelable: true })
  target.dispatchEvent(Object.assign(touch, { touches, targetTouches: touches, changedTouches: [finger] }))
  if (type === 'pointermove') {
    if (!dragged) {
      if (Math.hypot(clientX - x, clientY - y) < 5) return
      dragged = true
      // Otherwise, the focus stays on the button where the drag began, and the next key could press it.
      target.closest<HTMLElement>('.page-scroller')?.focus({ preventScroll: true })
    }
    if (!touch.defaultPrevented) scroll(target, clientX - x, clientY - y)
    Object.assign(press, { x: clientX, y: clientY })
  } else if (type !== 'pointerdown') press = undefined
}

if (matchMedia('(hover: hover) and (pointer: fine)').matches) {
  for (const type of Object.keys(asTouch)) addEventListener(type, (event) => handlePointer(event as PointerEvent), true)
  addEventListener('dragstart', (event) => event.preventDefault(), true)
  // Browsers fire a click at the end of a drag, which must not count as a tap.
  addEventListener(
    'click',
    (event) => {
      if (!dragged || !event.detail) return
      event.preventDefault()
      event.stopImmediatePropagation()
    },
    true,
  )
  addEventListener('keydown', ({ key, isComposing }) => {
    if (key === 'Escape' && !isComposing) void nav.userBack()
  })
}
