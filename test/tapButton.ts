import type { DOMWrapper } from '@vue/test-utils'
import { vi } from 'vitest'

interface Screen {
  findAll(selector: string): DOMWrapper<Element>[]
}

/** The button or tab that reads so, or is called so where it shows only a picture; of several the last one, which lies over the others. */
export const buttonOf = (screen: Screen, name: string) =>
  screen.findAll('button, [role=tab]').findLast((each) => each.text() === name || each.attributes('aria-label') === name)

/** Taps it, once it is there. */
export const tapButton = (screen: Screen, name: string) =>
  vi.waitFor(() => {
    const button = buttonOf(screen, name)
    if (!button) throw new Error(`No button or tab reads "${name}"`)
    return button.trigger('click')
  })
