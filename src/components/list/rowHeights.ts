import type { VirtualizerHandle } from 'virtua/vue'

/**
 * The row heights of each list when it was last shown. With them, the list can be shown again at
 * the same scroll position.
 */
export const rowHeights = new WeakMap<object, VirtualizerHandle['cache']>()
