import { promiseTimeout } from '@vueuse/core'
import { HandledError } from '@/base/handledError'
import { type Loading, showLoading } from '@/router'
import type { LoadDirection, PaginationState } from './listState'

/** Failed requests have a technical message, which the user shouldn't see. */
const messageOf = (failure: unknown, fallback: string): string =>
  failure instanceof HandledError ? fallback : (failure as Error).message || fallback

/**
 * Loads the pages of a list, one at a time. `state` shows that the list is loading, or why it has failed. If the list
 * loads from the start again, the running load is cancelled: its response is ignored.
 */
export function createPageLoader(
  state: PaginationState<unknown>,
  options: { showLoading?: boolean; showDelay?: boolean },
) {
  let round = new AbortController()
  let isLoading = false
  let overlay: Loading | undefined

  function stop(): void {
    isLoading = false
    overlay?.hide()
    overlay = undefined
  }

  function cancel(): void {
    round.abort()
    round = new AbortController()
    stop()
  }

  /**
   * Resolves with the response or the failure, or with neither if the load was cancelled. `log` introduces
   * the failure in the console.
   */
  async function load<Reply>(
    direction: LoadDirection,
    log: string,
    request: () => Promise<Reply>,
  ): Promise<{ reply?: Reply; failure?: unknown }> {
    const { signal } = round
    isLoading = true
    if (options.showLoading) overlay = showLoading('加载中...')
    state.status = 'loading'
    state.error = null
    state.failedLoad = ''
    try {
      const reply = await (overlay ? overlay.until(request()) : request())
      if (options.showDelay) await promiseTimeout(300)
      return signal.aborted ? {} : { reply }
    } catch (failure) {
      if (signal.aborted) return {}
      state.status = ''
      state.error = messageOf(failure, direction === 'replace' ? '请求失败' : '加载失败')
      state.failedLoad = direction
      console.debug(log, state.error)
      // Unexpected errors have to be noticed, but browsers hide debug messages by default.
      if (!(failure instanceof HandledError)) console.error(failure)
      return { failure }
    } finally {
      if (!signal.aborted) stop()
    }
  }

  return {
    load,
    cancel,
    isLoading: () => isLoading,
    /** Aborted by the next `cancel`. */
    signal: () => round.signal,
  }
}
