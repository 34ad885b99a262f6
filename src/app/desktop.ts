import { nav } from '@/router'
import './desktop.css'

/** For developers at a desktop: the mouse drags as a finger does, and Esc is the phone's back key. */

const asTouch = { pointerdown: 'touchstart', pointermove: 'touchmove', pointerup: 'touchend', pointercancel: 'touchcancel' }

/** Where the button was pressed, and where the mouse is. */
let press: { target: Element; x: number; y: number } | undefined
let dragged = false

/** Scrolls what a finger would scroll: never what lies beneath a popup or a bar. */
function scroll(target: Element, across: number, down: number): void {
  for (let box: Element | null = target; box; box = box.parentElement) {
    const { overflowX, overflowY, position } = getComputedStyle(box)
    if (/auto|scroll/.test(overflowX)) box.scrollLeft -= across
    if (/auto|scroll/.test(overflowY) && box.scrollHeight > box.clientHeight) return void box.scrollBy({ top: -down, behavior: 'instant' })
    if (position === 'fixed') return
  }
}

function follow(event: PointerEvent): void {
  const { type, pointerType, clientX, clientY } = event
  if (pointerType !== 'mouse' || event.button > 0) return
  if (type === 'pointerdown') {
    const target = event.target as Element
    dragged = false
    press = target.closest('input, textarea') ? undefined : { target, x: clientX, y: clientY }
  }
  if (!press) return
  const { target, x, y } = press
  const finger = { identifier: 0, target, clientX, clientY, pageX: clientX, pageY: clientY, screenX: clientX, screenY: clientY }
  const touches = type === 'pointerdown' || type === 'pointermove' ? [finger] : []
  // Not every desktop browser has touch events of its own.
  const touch = new Event(asTouch[type as keyof typeof asTouch], { bubbles: true, cancelable: true })
  target.dispatchEvent(Object.assign(touch, { touches, targetTouches: touches, changedTouches: [finger] }))
  if (type === 'pointermove') {
    if (!dragged) {
      if (Math.hypot(clientX - x, clientY - y) < 5) return
      dragged = true
      // A button that was pressed for a drag has the focus now: the next key would press it.
      target.closest<HTMLElement>('.page-scroller')?.focus({ preventScroll: true })
    }
    if (!touch.defaultPrevented) scroll(target, clientX - x, clientY - y)
    Object.assign(press, { x: clientX, y: clientY })
  } else if (type !== 'pointerdown') press = undefined
}

if (matchMedia('(hover: hover) and (pointer: fine)').matches) {
  for (const type of Object.keys(asTouch)) addEventListener(type, (event) => follow(event as PointerEvent), true)
  addEventListener('dragstart', (event) => event.preventDefault(), true)
  // The click at the end of a drag is none.
  addEventListener(
    'click',
    (event) => {
      if (!dragged || !event.detail) return
      event.preventDefault()
      event.stopImmediatePropagation()
    },
    true,
  )
  addEventListener('keydown', ({ key, isComposing }) => void (key === 'Escape' && !isComposing && nav.userBack()))
}
