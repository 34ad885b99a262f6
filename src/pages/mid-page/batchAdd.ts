import type { GoodsItem } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { isUnsupported, pastedGoods, pasteProblem } from '@/common/materials/pastedGoods'
import { isLoginExpired } from '@/common/service/client'
import type {
  MidPageBottomOption,
  MidPageMaterial,
  MidPageModule,
  MidPageModuleData,
  MidPageVenue,
} from '@/common/service/midPage'
import { collectGoodsImages } from './forms/recognise'
import { venueSource } from './modules/kinds'
import { maxPictures } from './modules/moduleData'
import { createEditorModule, fillTemplateText } from './modules/newModule'

export const maxLines = 20

/** Splits a text into lines. Each line names one goods item. */
export const linesOfGoods = (text: string): string[] =>
  text
    .split(/\r?\n/)
    .map((line) => line.trim())
    .filter(Boolean)

/** A goods item that was recognised in a line. */
export interface BatchAddGoods {
  item: GoodsItem
  /** The line, with the user's own promotion link in it. */
  textUrl: string
  images: string[]
}

export interface RecognisedLine {
  goods?: BatchAddGoods
  unauthorised?: AllianceType
  /** Tells the user why no goods were recognised. */
  problem?: string
  /** The request has failed, so the line may still name goods. */
  isUnanswered?: boolean
}
/**
 * Rejects only if the user has to sign in again, so that no further lines are sent. `withPictures` adds
 * the pictures of the goods.
 */
export async function recognizeGoodsLine(line: string): Promise<RecognisedLine> {
  try {
    const { goods, textUrl, unauthorised, hasFailed } = await pastedGoods(line)
    const item = hasFailed ? undefined : goods[0]
    return { unauthorised, goods: item && { item, textUrl, images: [] } }
  } catch (reason) {
    if (isLoginExpired(reason)) throw reason
    return { problem: pasteProblem(reason), isUnanswered: !isUnsupported(reason) }
  }
}

/**
 * Loads the pictures of all goods in parallel. One after the other, they would double the user's
 * waiting time. Never rejects.
 */
export const withPictures = (goodsList: readonly BatchAddGoods[]): Promise<BatchAddGoods[]> =>
  Promise.all(
    goodsList.map(async (goods) => {
      const pictures = await collectGoodsImages(goods.item)
      return { ...goods, images: pictures.slice(0, maxPictures) }
    }),
  )

const goodsLabel = '券后价{券后价格}元，原价{原价格}元\n{商品标题}\n优惠券{优惠券}元'

function goodsData({ id, data }: MidPageModule, { item, textUrl, images }: BatchAddGoods): MidPageModuleData {
  switch (id) {
    case 'goods_title':
      return { template_title: [...(item.title ?? '')].slice(0, 20).join('') }
    case 'goods_image':
      return { template_image_list: images }
    case 'goods_text':
      return {
        template_label: fillTemplateText(data.template_label || goodsLabel, item, textUrl, { appendLink: false }),
      }
    case 'goods_button':
      return { template_button_copy_content: textUrl || data.template_button_copy_content || '' }
    default:
      return {}
  }
}

/**
 * Creates the modules of an option, once for each goods item. Only the first venue is created,
 * because a page can't have more.
 */
export function buildAddedModules(
  entries: readonly MidPageBottomOption[],
  goodsList: readonly BatchAddGoods[] | undefined,
  { materials, venues }: { materials: readonly MidPageMaterial[]; venues: readonly MidPageVenue[] },
): MidPageModule[] {
  const added: MidPageModule[] = []
  let hasVenue = false
  for (const goods of goodsList ?? [undefined]) {
    for (const entry of entries) {
      const isVenue = entry.source === venueSource
      if (isVenue && hasVenue) continue
      if (isVenue) hasVenue = true
      const item = createEditorModule(entry, materials, venues)
      if (goods && !isVenue) Object.assign(item.data, goodsData(item, goods))
      added.push(item)
    }
  }
  return added
}
