import { hasWebview, openWebview, type Webview } from '@/platform/webview'
import { nav, onHide, onUnload, pageRows, usePage } from '@/router'
import { useClosePage } from './webMessages'

/**
 * Returns a function that opens a web page in the phone's native web view, which covers the whole app. The page that
 * calls it stays open below, and closes together with the web view. The function resolves with false if there is no
 * such view or it fails to open.
 */
export function useFullScreenPage(): (url: string) => Promise<boolean> {
  const page = usePage()
  const closePage = useClosePage()
  let isClosed = false
  let opened: Promise<Webview> | undefined
  function closeWebview(): void {
    opened?.then((view) => view.close()).catch(() => {})
  }

  onUnload(() => {
    isClosed = true
    closeWebview()
  })
  onHide(() => {
    const top = nav.pages().at(-1)
    // Another page has opened below the web view, for example from a notification. The web view closes, so
    // that the user sees that page. Transparent pages, which only show something over others, such as
    // recognised goods, can wait.
    if (top && top.key !== page.key && pageRows[top.route]?.background !== 'transparent') closeWebview()
  })

  return async (url) => {
    if (!hasWebview()) return false
    if (isClosed) return true
    opened = openWebview({ url, title: page.title.trim(), onClose: closePage })
    return opened.then(
      () => true,
      () => false,
    )
  }
}
