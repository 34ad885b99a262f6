import { promiseTimeout } from '@vueuse/core'
import { type PopupAdConfig, queryLocalAdConfig } from '@/common/service/popups'
import { download } from '@/platform/files'
import { storage } from '@/platform/storage'
import { nav, type PageRoute } from '@/router'
import { hasOpenLayer } from '@/router/backPress'
import { questions } from '@/router/dialog'
import { maskedLoading } from '@/router/loading'
import { preparePage } from '@/router/pageFiles'
import { usePopupStore } from '@/store/modules/popup'
import {
  consumePopupCount,
  getRemainingShowCount,
  isInPopupTimeWindow,
  isPopupDismissed,
  syncDayCounters,
} from './popupRules'

/** The pages that show popups. Their index is the number that operators use for them. */
const popupPages: readonly PageRoute[] = ['pages/home/index', 'pages/my/index']
const slots = ['home', 'my'] as const
const initFlags = ['homePopupIsInit', 'myPopupIsInit'] as const
type PopupPage = 0 | 1

function getPopupPage(): PopupPage | undefined {
  const page = popupPages.indexOf(nav.topRoute() as PageRoute)
  return page < 0 ? undefined : (page as PopupPage)
}

type Queues = Partial<Record<(typeof slots)[number], PopupAdConfig[]>>
const storedQueues = (): Queues => Object(storage.get('popup_queue'))
const queueOf = (page: PopupPage): PopupAdConfig[] => storedQueues()[slots[page]] ?? []
const storeQueue = (page: PopupPage, queue: PopupAdConfig[]): void =>
  storage.set('popup_queue', { ...storedQueues(), [slots[page]]: queue })

export const clearPopupQueue = (): void => storage.remove('popup_queue')

/**
 * The work in progress for one user. A login or logout starts a new run, and whatever still waits in an
 * earlier one has no effect.
 */
interface Run {
  building: Set<PopupPage>
  /** The pages that are about to show a popup. Each of them waits only for its own picture. */
  showing: Set<PopupPage>
}
const newRun = (): Run => ({ building: new Set(), showing: new Set() })
let current = newRun()

/** Discards the popups of the previous user. */
export function resetPopupState(): void {
  current = newRun()
  clearPopupQueue()
  storage.remove('popup_cache')
  usePopupStore().$patch({ homePopupIsInit: false, myPopupIsInit: false, individualPopupIsShowEnd: true })
}

/** Loads the popups that may still show, the most important one first. */
async function fetchPopups(): Promise<PopupAdConfig[]> {
  const reply = await queryLocalAdConfig().catch(() => undefined)
  const popups = (reply?.data?.adConfigs ?? []).filter(({ showCount = 0 }) => showCount > 0)
  return popups.sort((one, other) => (other.weight ?? 0) - (one.weight ?? 0))
}

/** Whether the popup may show now. */
const isDue = (popup: PopupAdConfig): boolean =>
  !isPopupDismissed(popup) && isInPopupTimeWindow(popup) && getRemainingShowCount(popup) > 0

/** Loads the popups for the page on top and starts to show them. Does nothing once it has found some for this user. */
export async function initPopups(): Promise<void> {
  const page = getPopupPage()
  const store = usePopupStore()
  const run = current
  if (page === undefined || store.isPopupActive() || !store.individualPopupIsShowEnd) return
  if (store[initFlags[page]] || run.building.has(page)) return
  run.building.add(page)
  try {
    const popups = await fetchPopups()
    // If the user has moved to the other page, that page loads its own popups.
    if (run !== current || getPopupPage() !== page || store[initFlags[page]]) return
    syncDayCounters(popups)
    const queue = popups.filter((popup) => popup.showPosition === page && isDue(popup))
    if (!queue.length) return
    storeQueue(page, queue)
    store[initFlags[page]] = true
    void processPopupQueue(page)
  } finally {
    run.building.delete(page)
  }
}

/** Shows the first popup that is still due. If it can't open now, it stays in the queue. */
async function processPopupQueue(page: PopupPage): Promise<void> {
  const run = current
  if (run.showing.has(page)) return
  run.showing.add(page)
  try {
    for (;;) {
      // Checked again, because a popup may have been in the queue since yesterday.
      const next = queueOf(page).find(isDue)
      if (!next) return
      const outcome = await showPopupItem(next, page, run)
      if (outcome === 'waits') return
      // The queue may have changed in the meantime, so it is read again.
      const others = queueOf(page).filter(({ id }) => id !== next.id)
      storeQueue(page, others)
      if (outcome === 'shown') {
        consumePopupCount(next)
        return
      }
    }
  } finally {
    run.showing.delete(page)
  }
}

/**
 * Downloads the picture, so that the popup can show it immediately. If that fails or takes longer than four seconds,
 * the popup loads the picture itself.
 */
async function fetchPicture(address: string): Promise<{ path?: string } | 'missing'> {
  const copy = download(address).then(
    ({ path }) => (path ? { path } : 'missing'),
    () => ({}),
  )
  return Promise.race([copy, promiseTimeout(4000).then(() => ({}))])
}

/** Opens a popup. One whose picture doesn't exist is skipped, as there would be nothing to see. */
async function showPopupItem(popup: PopupAdConfig, page: PopupPage, run: Run): Promise<'shown' | 'waits' | 'missing'> {
  // A loading indicator with a mask means that a tap is about to open something else.
  const isBusy = () => hasOpenLayer() || questions.length > 0 || maskedLoading() !== undefined
  const isFree = () => run === current && getPopupPage() === page && !usePopupStore().isPopupActive() && !isBusy()
  if (!isFree()) return 'waits'
  preparePage('pages/full-screen/popup')
  const picture = popup.imgUrl ? await fetchPicture(popup.imgUrl) : 'missing'
  // The user may be leaving the page at this moment.
  await nav.settled()
  if (!isFree()) return 'waits'
  if (picture === 'missing') return 'missing'
  const data = JSON.stringify({ ...popup, localImgPath: picture.path })
  const opened = await nav.push('/pages/full-screen/popup', { data }, { animation: 'fade-in' })
  return opened === 'done' ? 'shown' : 'waits'
}

/** Shows the next popup, if any, of the page that is on top after the delay. */
export function schedulePopupQueue(delay = 0): void {
  setTimeout(() => {
    const page = getPopupPage()
    if (page !== undefined) void processPopupQueue(page)
  }, delay)
}

/** Call this when a page is shown again, as popups may have been waiting for it. */
export const continuePopupQueue = (): void => schedulePopupQueue(600)
