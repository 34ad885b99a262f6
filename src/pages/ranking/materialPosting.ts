import type { GoodsItem } from '@/base/goodsItem'
import { PlainText } from '@/base/text'
import { ensureReadyToPost } from '@/common/cloudDevice/device'
import { postOnce, sendThroughWechat } from '@/common/materials'
import { convertMaterialText } from '@/common/materials/ownLinkText'
import { type CloudMessage, quickOrder, vovGroupMaterialCreateBatchMessage } from '@/common/service/cloudPosting'
import { toast } from '@/router'
import type { GroupMaterialMessage } from './rankingRequests'

/** The goods item that a material is about. It is used if the material doesn't name one. */
type GoodsKey = Pick<GoodsItem, 'allianceType' | 'originGoodsId'>

export const textOf = ({ promotionMsg, textContent, textContents }: GroupMaterialMessage): string =>
  promotionMsg || textContent || textContents?.[0] || ''

/** Creates one message for the text and one for each picture. */
function groupMessages(material: GroupMaterialMessage, goods: GoodsKey): CloudMessage[] {
  const { sourceMaterial, convertType, msgId } = material
  const common = {
    sourceMaterial,
    allianceType: material.allianceType || goods.allianceType,
    originGoodsId: material.originGoodsId || goods.originGoodsId,
    convertType,
  }
  const text = textOf(material)
  return [
    ...(text ? [{ ...common, messageType: 0, content: text, msgId }] : []),
    ...(material.imageContents ?? []).map((content) => ({ ...common, messageType: 1, content })),
  ]
}

export const sendToGroup = (
  targetChartRoomId: string,
  material: GroupMaterialMessage,
  goods: GoodsKey,
): Promise<void> =>
  postOnce(async () => {
    const content = groupMessages(material, goods)
    if (!content.length) return toast('暂无可发送素材')
    await sendThroughWechat(() => vovGroupMaterialCreateBatchMessage({ targetChartRoomId, content }))
  })

/**
 * Posts a material to the user's moments. If the text contains a link, it is replaced by the user's own link. Otherwise
 * the hosted WeChat creates a link from the goods.
 */
export const postMaterial = (material: GroupMaterialMessage, goods: GoodsKey): Promise<void> =>
  postOnce(async () => {
    if (!(await ensureReadyToPost())) return
    const { goodsLink, imageContents } = material
    const promotionMsg = textOf(material)
    if (!promotionMsg) return toast('请至少选择一条文案')
    const converted = goodsLink ? await convertMaterialText({ goodsLink, promotionMsg }) : ''
    if (converted === undefined) return
    const posting = {
      content: [converted ? new PlainText(converted) : promotionMsg],
      imgList: imageContents ?? [],
      goods: goodsLink || !goods.originGoodsId ? [] : [goods],
      commentList: [],
    }
    await sendThroughWechat(() => quickOrder(posting))
  })
