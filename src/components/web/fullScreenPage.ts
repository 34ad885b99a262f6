import { hasWebview, openWebview, type Webview } from '@/platform/webview'
import { nav, onHide, onUnload, pageRows, usePage } from '@/router'
import { useLeave } from './webMessages'

/**
 * A web page in the phone's own web view lies over the whole app. The page of the app that opened it stays beneath, and goes with
 * it. Answers false where there is no such view.
 */
export function useFullScreenPage(): (url: string) => Promise<boolean> {
  const page = usePage()
  const leave = useLeave()
  let hasLeft = false
  let opened: Promise<Webview> | undefined
  const close = () => void opened?.then((view) => view.close()).catch(() => {})

  onUnload(() => {
    hasLeft = true
    close()
  })
  onHide(() => {
    const top = nav.pages().at(-1)
    // The user wants to see a page that he opens from a notification. What only lies over pages, such as recognised goods, can wait.
    if (top && top.key !== page.key && pageRows[top.route]?.background !== 'transparent') close()
  })

  return async (url) => {
    if (!hasWebview()) return false
    if (hasLeft) return true
    opened = openWebview({ url, title: page.title.trim(), onClose: leave })
    return opened.then(
      () => true,
      () => false,
    )
  }
}
