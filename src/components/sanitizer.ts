import { shallowRef } from 'vue'
import { retry } from '@/base/retry'

/**
 * Undefined until it has loaded: soon after the app's start, or with the first text that needs it. From then
 * on, texts are rendered immediately. This matters in lists: a row that grows after it was measured moves
 * what the user is reading.
 */
export const sanitize = shallowRef<(markup: string) => string>()

export async function loadSanitizer(): Promise<void> {
  sanitize.value ??= (await retry(() => import('./sanitizeMarkup'))).sanitizeMarkup
}
