import type { Page, PageAnimation } from './page'

const motions: Record<
  Exclude<PageAnimation, 'none'>,
  { from: Keyframe; to: Keyframe; options: KeyframeAnimationOptions }
> = {
  slide: {
    from: { transform: 'translateX(100%)' },
    to: { transform: 'none' },
    options: { duration: 300, easing: 'cubic-bezier(0.3, 0.7, 0.1, 1)' },
  },
  'fade-in': { from: { opacity: 0 }, to: { opacity: 1 }, options: { duration: 200, easing: 'ease-out' } },
}
const pageByLayer = new WeakMap<Element, Page>()

const motionOf = (layer: Element, animation: PageAnimation) =>
  animation === 'none' || !layer.animate || matchMedia('(prefers-reduced-motion: reduce)').matches
    ? null
    : motions[animation]

export async function enterPage(layer: Element, page: Page): Promise<void> {
  pageByLayer.set(layer, page)
  const motion = page.isMoving ? motionOf(layer, page.animation) : null
  if (motion) {
    // Closes the phone's keyboard at once. Otherwise, it would stay until the animation has ended and the
    // page beneath becomes inert.
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
    await layer.animate([motion.from, motion.to], motion.options).finished.catch(() => {})
  }
  page.isMoving = false
}

/** Animates a page that closes. If the user has swiped it aside, the animation begins at that position. */
export async function leavePage(layer: Element, removed: () => void): Promise<void> {
  layer.toggleAttribute('inert', true)
  layer.classList.add('page-moving')
  const motion = motionOf(layer, pageByLayer.get(layer)?.animation ?? 'none')
  if (motion) await layer.animate([motion.from], { ...motion.options, fill: 'forwards' }).finished.catch(() => {})
  removed()
}
