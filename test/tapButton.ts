import type { DOMWrapper } from '@vue/test-utils'
import { vi } from 'vitest'

/** Taps the button that reads so, once it is there; of several the last one, which lies over the others. */
export const tapButton = (screen: { findAll(selector: string): DOMWrapper<Element>[] }, text: string) =>
  vi.waitFor(() =>
    screen
      .findAll('button')
      .findLast((button) => button.text() === text)!
      .trigger('click'),
  )
