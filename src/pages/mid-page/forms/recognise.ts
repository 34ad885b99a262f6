import type { GoodsItem } from '@/base/goodsItem'
import { isPrivateText } from '@/common/clipboard/copiedElsewhere'
import { pastedGoods, pasteProblem } from '@/common/materials/pastedGoods'
import { openPlatformAuth } from '@/common/popups'
import { getGoodsDetail } from '@/common/service/goodsDetail'
import { readClipboard } from '@/platform/clipboard'
import { showLoading, toast } from '@/router'

/** What the user has copied, wherever that was: he has asked for it to be pasted. Codes and card numbers stay out. */
export async function copiedText(): Promise<string> {
  const text = await readClipboard().catch(() => '')
  return isPrivateText(text) ? '' : text.trim()
}

/** The first goods that a pasted text names, and the text with the user's own link. Nothing where there are none; he knows why. */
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

/** All pictures of goods, the best first. Never fails: those that the item came with are there in any case. */
export async function collectGoodsImages(goods: GoodsItem): Promise<string[]> {
  const { originGoodsId, allianceType } = goods
  const detail = originGoodsId ? (await getGoodsDetail({ originGoodsId, allianceType }).catch(() => undefined))?.data : undefined
  const pictures = [...(detail?.imageUrls ?? []), detail?.image, goods.image, goods.coverImage]
  return [...new Set(pictures.filter((address): address is string => Boolean(address)))]
}

/** Puts a text on a line of its own at the end, once. */
export function appended(text: string, addition: string): string {
  const before = text.trimEnd()
  if (!addition || before.includes(addition)) return before
  return before ? `${before}\n${addition}` : addition
}
