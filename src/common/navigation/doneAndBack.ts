import { promiseTimeout } from '@vueuse/core'
import { nav, toastDone, usePage } from '@/router'

/**
 * Returns a function that closes the page after the given number of ms, for example because it has nothing to show. If
 * the user has left the page by then, nothing happens.
 */
export function useCloseSoon() {
  const page = usePage()
  return async (delay = 1500): Promise<void> => {
    await promiseTimeout(delay)
    // If there is no page below this one, the home page opens.
    if ((await page.close()) === 'failed' && nav.topKey() === page.key) void nav.userBack()
  }
}

/**
 * Returns a function that shows a success toast and closes the page when the toast ends, for example after a form was
 * saved. Create `const doneAndBack = useDoneAndBack()`, then call `await doneAndBack('修改成功')`. A button that awaits
 * it can't send the form again in the meantime.
 */
export function useDoneAndBack() {
  const closeSoon = useCloseSoon()
  return async (text: string, duration = 1500): Promise<void> => {
    toastDone(text, duration)
    await closeSoon(duration)
  }
}
