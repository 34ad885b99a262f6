import type { GoodsItem } from '@/base/goodsItem'
import { isPrivateText } from '@/common/clipboard/readTextFromOtherApp'
import { pastedGoods, pasteProblem } from '@/common/materials/pastedGoods'
import { getGoodsDetail } from '@/common/service/goodsDetail'
import { openPlatformAuth } from '@/common/user/openPlatformAuth'
import { readClipboard } from '@/platform/clipboard'
import { showLoading, toast } from '@/router'

/**
 * Reads the clipboard. A text that was copied in this app counts, too, because the user has asked to paste it. Codes
 * and card numbers are ignored.
 */
export async function copiedText(): Promise<string> {
  const text = await readClipboard().catch(() => '')
  return isPrivateText(text) ? '' : text.trim()
}

/**
 * Resolves with the first goods that a pasted text names, and with the text with the user's own link in it. If there
 * are none, shows why and resolves with undefined.
 */
export async function recogniseText(text: string): Promise<{ goods: GoodsItem; textUrl: string } | undefined> {
  if (!text.trim()) {
    toast('请粘贴商品口令或链接')
    return undefined
  }
  const loading = showLoading('识别中...', { back: 'stays' })
  try {
    const { goods, textUrl, unauthorised } = await loading.until(pastedGoods(text))
    if (unauthorised) void openPlatformAuth(unauthorised)
    else if (goods[0]) return { goods: goods[0], textUrl }
    else toast('未识别到商品')
  } catch (reason) {
    if (!loading.left) toast(pasteProblem(reason))
  } finally {
    loading.hide()
  }
  return undefined
}

/**
 * Resolves with all pictures of goods, the best ones first. Never rejects: if the request fails, it uses
 * the given item's pictures.
 */
export async function collectGoodsImages(goods: GoodsItem): Promise<string[]> {
  const { originGoodsId, allianceType } = goods
  const reply = originGoodsId ? await getGoodsDetail({ originGoodsId, allianceType }).catch(() => undefined) : undefined
  const detail = reply?.data
  const pictures = [...(detail?.imageUrls ?? []), detail?.image, goods.image, goods.coverImage]
  return [...new Set(pictures.filter((address): address is string => Boolean(address)))]
}

/** Adds a text as the last line, unless the text already contains it. */
export function appendLine(text: string, addition: string): string {
  const before = text.trimEnd()
  if (!addition || before.includes(addition)) return before
  return before ? `${before}\n${addition}` : addition
}
