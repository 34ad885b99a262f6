import type { GoodsItem } from '@/base/goodsItem'
import { isFilled } from '@/base/isFilled'
import { makeUid, moduleSource } from '@/common/midPage/modules'
import type {
  MidPageBottomOption,
  MidPageMaterial,
  MidPageModule,
  MidPageModuleData,
  MidPageVenue,
} from '@/common/service/midPage'
import { jsonCloneOrNull } from '@/store/modules/midPage'
import { venueSource } from './kinds'

function newVenueData(venues: readonly MidPageVenue[]): MidPageModuleData {
  const defaults = { venueCustom: false, template_button_toast: '复制成功' }
  const venue = venues.find(({ coverImage }) => coverImage) ?? venues[0]
  if (!venue) return defaults
  const { itemKey, coverImage, route, name } = venue
  return { venueKey: itemKey, coverImage, route, name, ...defaults }
}

/** Creates the module that an option of the editor's bar adds. */
export function createEditorModule(
  { source, id }: MidPageBottomOption,
  materials: readonly MidPageMaterial[],
  venues: readonly MidPageVenue[],
): MidPageModule {
  const isVenue = source === venueSource
  const template = source === moduleSource ? materials.find((material) => material.id === id)?.templateData : undefined
  return { uid: makeUid(), source, id, data: isVenue ? newVenueData(venues) : (jsonCloneOrNull(template) ?? {}) }
}

type PricedGoods = Pick<GoodsItem, 'title' | 'currentPrice' | 'originalPrice' | 'couponAmount'>

const unfilled = [
  /券后价\s*\{券后价格\}\s*元?/g,
  /原价\s*\{原价格\}\s*元?/g,
  /优惠券\s*\{优惠券\}\s*元?/g,
  /\{(?:商品标题|券后价格|原价格|优惠券)\}/g,
]

/**
 * Fills the placeholders of a text with the data of goods and the link to them. Placeholders without a value are
 * removed together with their label. A link without a placeholder is added at the end.
 */
export function fillTemplateText(
  template: string | null | undefined,
  { title, currentPrice, originalPrice, couponAmount }: PricedGoods,
  link?: string,
  { appendLink = true } = {},
): string {
  const values: Record<string, unknown> = {
    '{商品标题}': title,
    商品标题: title,
    '{券后价格}': currentPrice,
    '{原价格}': originalPrice,
    // Goods without a coupon have the amount 0.
    '{优惠券}': Number(couponAmount) === 0 ? '' : couponAmount,
    淘口令: link,
  }
  let isTitled = false
  // Replaces all placeholders in one pass, because a title may contain the same words.
  let text = String(template ?? '').replace(/\{(?:商品标题|券后价格|原价格|优惠券)\}|商品标题|淘口令/g, (place) => {
    const isRepeated = place === '商品标题' && isTitled
    isTitled ||= place === '商品标题'
    const value = isRepeated ? '' : values[place]
    return isFilled(value) ? String(value) : place
  })
  if (link && appendLink && !text.includes(link)) text += `\n${link}`
  for (const place of unfilled) text = text.replace(place, '')
  return text
    .replace(/[ \t]+(?=\r?\n)/g, '')
    .replace(/(?:\r?\n){2,}/g, '\n')
    .trim()
}
