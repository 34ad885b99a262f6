import { nav, onUnload } from '@/router'
import { useMidPageStore } from '@/store/modules/midPage'

/**
 * For a page that puts another landing page into the store. When it closes, an editor beneath it gets its own landing
 * page back. The user can open such a page above an editor by tapping a message.
 */
export function restoreEditorPageOnClose(): void {
  const store = useMidPageStore()
  const former = store.pageSnapshot()
  onUnload(() => {
    if (nav.pages().some(({ route }) => route === 'pages/mid-page/editor')) Object.assign(store, former)
  })
}
