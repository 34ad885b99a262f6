import { promiseTimeout } from '@vueuse/core'
import type { GoodsItem } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { isPopupActiveNow } from '@/common/popups'
import { post } from '@/common/service/client'
import { type ClipboardRules, getShearPlateConfig } from '@/common/service/homePage'
import { isOwnText, pasteboardChangeCount, readClipboard } from '@/platform/clipboard'
import { storage } from '@/platform/storage'
import { hideToast, nav } from '@/router'
import { pushOnce } from '@/router/pushOnce'
import { useAppStore } from '@/store/modules/app'
import { getClipboardExcludePages } from './clipboardExclude'
import { clipboardRecommendTrigger } from './clipboardRecommend'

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
  post<Partial<ClipboardResult> | undefined>('/api/convertLink/getGoodsDetail', { originalText })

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

/** Opens the result page, unless the user is by now where it would disturb him. Fails when the gateway does. */
async function gotoFullscreenGoodsPage(link: string, recognise: boolean, excluded: Set<string>): Promise<void> {
  const disturbs = () => excluded.has(nav.topRoute()) || isPopupActiveNow()
  if (disturbs()) return
  const result: ClipboardResult = recognise ? { ...(await recogniseGoods(link)).data, link } : { link, status: 'fail' }
  if (disturbs()) return
  if (!recognise) hideToast()
  await pushOnce('/pages/full-screen/goods', { data: JSON.stringify(result) }, { animation: 'fade-in' })
}

/** Runs whenever the app comes to the foreground: goods that the user copied in another app show with their rebate. */
export async function handleClipboard(): Promise<void> {
  if (useAppStore().isNeedUpdate) return
  const [rules, excluded] = await Promise.all([takeRules(), getClipboardExcludePages()])
  if (!(await isPageOpen())) return console.debug('页面栈未就绪，跳过剪切板处理')
  if (excluded.has(nav.topRoute()) || isPopupActiveNow()) return

  const count = await readIosPasteboardChangeCount()
  if (shouldSkipIosClipboardRead(count)) return
  let text: string
  try {
    text = await readClipboard()
  } catch (error) {
    console.debug('读取剪贴板失败:', (error as Error).message)
    return clipboardRecommendTrigger()
  }
  const nonEmpty = text.trim() !== ''
  markIosPasteboardRead(count, nonEmpty)
  if (!nonEmpty) return clipboardRecommendTrigger()
  if (isOwnText(text) || !isWorthALook(text, rules) || isPopupActiveNow()) return

  try {
    await gotoFullscreenGoodsPage(text, true, excluded)
  } catch {
    await gotoFullscreenGoodsPage(text, false, excluded).catch((error) => console.error('跳转剪贴板兜底页失败', error))
    hideToast()
  }
}
