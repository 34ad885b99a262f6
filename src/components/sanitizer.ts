import { shallowRef } from 'vue'
import { insist } from '@/base/insist'

/**
 * Comes soon after the start, or with the first text from outside. All others are drawn whole at once: a row of a list that grows after
 * it was measured moves the reader.
 */
export const sanitize = shallowRef<(markup: string) => string>()

export async function loadSanitizer(): Promise<void> {
  sanitize.value ??= (await insist(() => import('./sanitizeMarkup'))).sanitizeMarkup
}
