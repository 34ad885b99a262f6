import { expect, vi } from 'vitest'

/** Waits until the text is on the screen. */
export const waitForText = (screen: { text(): string }, text: string) =>
  vi.waitFor(() => expect(screen.text()).toContain(text))
