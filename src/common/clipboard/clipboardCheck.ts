import { promiseTimeout, until } from '@vueuse/core'
import type { GoodsItem } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { isPopupActiveNow, popupLock } from '@/common/popups'
import { query, refusalOf } from '@/common/service/client'
import { type ClipboardRules, getShearPlateConfig } from '@/common/service/homePage'
import { isOwnText, pasteboardChangeCount, readClipboard } from '@/platform/clipboard'
import { storage } from '@/platform/storage'
import { nav } from '@/router'
import { ignoresClipboard } from '@/router/pageTable'
import { useAppStore } from '@/store/modules/app'
import { getClipboardExcludePages } from './clipboardExclude'
import { clipboardRecommendTrigger } from './clipboardRecommend'
import { isPrivateText } from './readTextFromOtherApp'

/** What the gateway recognised in a copied text. The page pages/full-screen/goods shows it. */
export interface ClipboardResult {
  /** The text as it was copied. */
  link: string
  /**
   * 'fail': nothing was recognised. 'commissionfail': the goods earn nothing or are sold out. With any other value
   * `goodsList` can be used.
   */
  status?: 'fail' | 'commissionfail' | (string & {})
  /** The platform's id of the product, if it earns nothing. */
  productId?: number | string
  goodsList?: GoodsItem[]
  /** Platforms that the user must authorise before a conversion. */
  authInfo?: AllianceType[]
}

const recogniseGoods = (originalText: string) =>
  query<Partial<ClipboardResult> | undefined>('/api/convertLink/getGoodsDetail', { originalText }, { isQuiet: true })

/** The rules for which texts to look up. Requested when the app starts and used by the first check. */
export const shearPlateConfigPrefetch: {
  current?: Promise<Awaited<ReturnType<typeof getShearPlateConfig>> | undefined>
} = {}

async function takeRules(): Promise<ClipboardRules> {
  const request = shearPlateConfigPrefetch.current ?? getShearPlateConfig()
  shearPlateConfigPrefetch.current = undefined
  const reply = await request.catch(() => undefined)
  return reply?.data ?? {}
}

function isWorthALook(
  text: string,
  { shearPlateNumMin, shearPlateNumMax, shearPlateKeywords }: ClipboardRules,
): boolean {
  if (text.length < (shearPlateNumMin ?? 0) || text.length > (shearPlateNumMax ?? Number.MAX_SAFE_INTEGER)) return false
  return !(Array.isArray(shearPlateKeywords) && shearPlateKeywords.some((keyword) => text.includes(keyword)))
}

/** Waits up to 250 ms for the first page to open, as there may be none yet right after the start. */
async function isPageOpen(): Promise<boolean> {
  for (let looks = 0; looks < 10 && !nav.topRoute(); looks++) await promiseTimeout(25)
  return nav.topRoute() !== ''
}

const pasteboardMark = '__ios_pasteboard_change_count__'

const readIosPasteboardChangeCount = (): Promise<number | undefined> => pasteboardChangeCount().catch(() => undefined)

/**
 * iOS notifies the user of every read, so the pasteboard isn't read again while its text is unchanged. An empty one is.
 */
function shouldSkipIosClipboardRead(count: number | undefined): boolean {
  const mark = Object(storage.get(pasteboardMark))
  return count !== undefined && mark.count === count && mark.nonEmpty === true
}
function markIosPasteboardRead(count: number | undefined, nonEmpty: boolean): void {
  if (count !== undefined && !Number.isNaN(count)) storage.set(pasteboardMark, { count, nonEmpty })
}

/**
 * Looks the text up, then opens the result page unless `disturbs()` is true by then. No other popup opens during the
 * request. Resolves with whether the page has opened.
 */
async function gotoFullscreenGoodsPage(link: string, disturbs: () => boolean): Promise<boolean> {
  const lock = popupLock()
  lock.take()
  let result: ClipboardResult
  try {
    result = { ...(await recogniseGoods(link)).data, link }
  } catch (reason) {
    // `goodsList` is empty if the gateway has refused the text: the page then looks for similar goods first. After any
    // other failure it is undefined.
    result = { link, status: 'fail', goodsList: refusalOf(reason) && [] }
  }
  lock.release()
  if (disturbs()) return false
  // Held until the page has opened. From then on, the page holds a lock of its own.
  lock.take()
  const opened = await nav.pushOnce(
    '/pages/full-screen/goods',
    { data: JSON.stringify(result) },
    { animation: 'fade-in' },
  )
  lock.release()
  return opened === 'done'
}

let isWaitingForPopup = false
/**
 * If an operators' popup covers the page, runs the check once it is closed. This is common right after the start.
 */
async function checkAfterPopup(): Promise<void> {
  if (isWaitingForPopup || nav.topRoute() !== 'pages/full-screen/popup') return
  isWaitingForPopup = true
  await until(isPopupActiveNow).toBe(false)
  isWaitingForPopup = false
  await handleClipboard()
}

/**
 * Looks up the text that the user copied in another app, and shows the goods in it with their rebate. Runs whenever the
 * app comes to the foreground.
 */
export async function handleClipboard(): Promise<void> {
  if (useAppStore().isNeedUpdate) return
  const [rules, excluded] = await Promise.all([takeRules(), getClipboardExcludePages()])
  if (!(await isPageOpen())) return console.debug('页面栈未就绪，跳过剪切板处理')
  const disturbs = () => excluded.has(nav.topRoute()) || ignoresClipboard(nav.topRoute()) || isPopupActiveNow()
  if (disturbs()) return checkAfterPopup()

  const count = await readIosPasteboardChangeCount()
  if (shouldSkipIosClipboardRead(count)) return
  let text: string
  try {
    text = await readClipboard()
  } catch (error) {
    console.debug('读取剪贴板失败:', (error as Error).message)
    // On iOS, the user has refused the paste. They aren't asked again for the same text.
    markIosPasteboardRead(count, true)
    return clipboardRecommendTrigger()
  }
  if (!text.trim()) {
    markIosPasteboardRead(count, false)
    return clipboardRecommendTrigger()
  }
  if (isOwnText(text) || isPrivateText(text) || !isWorthALook(text, rules)) return markIosPasteboardRead(count, true)
  // A text that couldn't be shown now isn't marked as read, so the next check reads it again.
  if (!disturbs() && (await gotoFullscreenGoodsPage(text, disturbs))) markIosPasteboardRead(count, true)
  else await checkAfterPopup()
}
