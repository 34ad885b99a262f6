import type { DOMWrapper } from '@vue/test-utils'
import { vi } from 'vitest'

interface Screen {
  findAll(selector: string): DOMWrapper<Element>[]
}

/** Finds a button or tab by its text or label. Returns the last match, which is on top of the others. */
export const buttonOf = (screen: Screen, name: string) =>
  screen
    .findAll('button, [role=tab]')
    .findLast((each) => each.text() === name || each.attributes('aria-label') === name)

/** Taps the button or tab as soon as it exists. */
export const tapButton = (screen: Screen, name: string) =>
  vi.waitFor(() => {
    const button = buttonOf(screen, name)
    if (!button) throw new Error(`There is no button or tab "${name}"`)
    return button.trigger('click')
  })
