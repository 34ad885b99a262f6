import type { VirtualizerHandle } from 'virtua/vue'

/** How high the rows of a list were when it was last drawn, so that it comes back at the same place. */
export const rowHeights = new WeakMap<object, VirtualizerHandle['cache']>()
