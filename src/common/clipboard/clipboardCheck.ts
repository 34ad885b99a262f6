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
import { pushOnce } from '@/router/pushOnce'
import { useAppStore } from '@/store/modules/app'
import { getClipboardExcludePages } from './clipboardExclude'
import { clipboardRecommendTrigger } from './clipboardRecommend'
import { isPrivateText } from './copiedElsewhere'

export { getClipboardExcludePages }

/** What the gateway recognised in a copied text. The page pages/full-screen/goods shows it. */
export interface ClipboardResult {
  /** The text as it was copied. */
  link: string
  /** 'commissionfail': the goods earn nothing or are sold out. Anything but these two: the goods count. */
  status?: 'fail' | 'commissionfail' | (string & {})
  /** The platform's id of the goods that earn nothing. */
  productId?: number | string
  goodsList?: GoodsItem[]
  /** Platforms that the user must authorise before a conversion. */
  authInfo?: AllianceType[]
}

const recogniseGoods = (originalText: string) =>
  query<Partial<ClipboardResult> | undefined>('/api/convertLink/getGoodsDetail', { originalText }, { isQuiet: true })

/** Which texts are worth a look: asked for when the app starts, and used by the first check. */
export const shearPlateConfigPrefetch: { current?: Promise<Awaited<ReturnType<typeof getShearPlateConfig>> | undefined> } = {}

async function takeRules(): Promise<ClipboardRules> {
  const asked = shearPlateConfigPrefetch.current ?? getShearPlateConfig()
  shearPlateConfigPrefetch.current = undefined
  const reply = await asked.catch(() => undefined)
  return reply?.data ?? {}
}

function isWorthALook(text: string, { shearPlateNumMin, shearPlateNumMax, shearPlateKeywords }: ClipboardRules): boolean {
  if (text.length < (shearPlateNumMin ?? 0) || text.length > (shearPlateNumMax ?? Number.MAX_SAFE_INTEGER)) return false
  return !(Array.isArray(shearPlateKeywords) && shearPlateKeywords.some((keyword) => text.includes(keyword)))
}

/** Right after the start there may be no page yet. */
async function isPageOpen(): Promise<boolean> {
  for (let looks = 0; looks < 10 && !nav.topRoute(); looks++) await promiseTimeout(25)
  return nav.topRoute() !== ''
}

const pasteboardMark = '__ios_pasteboard_change_count__'

const readIosPasteboardChangeCount = (): Promise<number | undefined> => pasteboardChangeCount().catch(() => undefined)

/** iOS tells the user of each read: a pasteboard whose text is known isn't read again. */
function shouldSkipIosClipboardRead(count: number | undefined): boolean {
  const mark = Object(storage.get(pasteboardMark))
  return count !== undefined && mark.count === count && mark.nonEmpty === true
}
function markIosPasteboardRead(count: number | undefined, nonEmpty: boolean): void {
  if (count !== undefined && !Number.isNaN(count)) storage.set(pasteboardMark, { count, nonEmpty })
}

/**
 * Opens the result page, unless the user is by now where it would disturb him. While the gateway thinks, no other popup comes in
 * between. Answers whether it has opened.
 */
async function gotoFullscreenGoodsPage(link: string, disturbs: () => boolean): Promise<boolean> {
  const lock = popupLock()
  lock.take()
  let result: ClipboardResult
  try {
    result = { ...(await recogniseGoods(link)).data, link }
  } catch (reason) {
    // A gateway that refuses has looked at the text: the page then looks for similar goods first.
    result = { link, status: 'fail', goodsList: refusalOf(reason) && [] }
  }
  lock.release()
  if (disturbs()) return false
  // Until the page is open, which holds one of its own.
  lock.take()
  const answer = await pushOnce('/pages/full-screen/goods', { data: JSON.stringify(result) }, { animation: 'fade-in' })
  lock.release()
  return answer === 'done'
}

let isWaitingForAd = false
/** An ad may lie over the page already, at a start above all. */
async function checkAfterAd(): Promise<void> {
  if (isWaitingForAd || nav.topRoute() !== 'pages/full-screen/popup') return
  isWaitingForAd = true
  await until(isPopupActiveNow).toBe(false)
  isWaitingForAd = false
  await handleClipboard()
}

/** Runs whenever the app comes to the foreground: goods that the user copied in another app show with their rebate. */
export async function handleClipboard(): Promise<void> {
  if (useAppStore().isNeedUpdate) return
  const [rules, excluded] = await Promise.all([takeRules(), getClipboardExcludePages()])
  if (!(await isPageOpen())) return console.debug('页面栈未就绪，跳过剪切板处理')
  const disturbs = () => excluded.has(nav.topRoute()) || ignoresClipboard(nav.topRoute()) || isPopupActiveNow()
  if (disturbs()) return checkAfterAd()

  const count = await readIosPasteboardChangeCount()
  if (shouldSkipIosClipboardRead(count)) return
  let text: string
  try {
    text = await readClipboard()
  } catch (error) {
    console.debug('读取剪贴板失败:', (error as Error).message)
    // An iPhone's user has refused: he isn't asked for the same text again.
    markIosPasteboardRead(count, true)
    return clipboardRecommendTrigger()
  }
  if (!text.trim()) {
    markIosPasteboardRead(count, false)
    return clipboardRecommendTrigger()
  }
  if (isOwnText(text) || isPrivateText(text) || !isWorthALook(text, rules)) return markIosPasteboardRead(count, true)
  // What couldn't be shown now is read again.
  if (!disturbs() && (await gotoFullscreenGoodsPage(text, disturbs))) markIosPasteboardRead(count, true)
  else await checkAfterAd()
}
