import { nav, onUnload } from '@/router'
import { useMidPageStore } from '@/store/modules/midPage'

/** For a page that puts another landing page into the store: an editor beneath it, which a message may have covered, gets its own back. */
export function handBackAtEnd(): void {
  const store = useMidPageStore()
  const former = store.pageInHand()
  onUnload(() => {
    if (nav.pages().some(({ route }) => route === 'pages/mid-page/editor')) Object.assign(store, former)
  })
}
