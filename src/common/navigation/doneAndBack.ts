import { promiseTimeout } from '@vueuse/core'
import { nav, toastDone, usePage } from '@/router'

/** Closes the page after so many ms, as when it has nothing to show. Who has left meanwhile stays where he is. */
export function useCloseSoon() {
  const page = usePage()
  return async (delay = 1500): Promise<void> => {
    await promiseTimeout(delay)
    // A page with none beneath leads home.
    if ((await page.close()) === 'failed' && nav.topKey() === page.key) void nav.userBack()
  }
}

/**
 * For a page whose work is done, such as a saved form: `const doneAndBack = useDoneAndBack()`, then `await doneAndBack('修改成功')`
 * says so and closes the page when the toast ends. The button that waits for it can't send again meanwhile.
 */
export function useDoneAndBack() {
  const closeSoon = useCloseSoon()
  return async (text: string, duration = 1500): Promise<void> => {
    toastDone(text, duration)
    await closeSoon(duration)
  }
}
