import type { CommunityMaterial, GoodsItem, MomentMaterial } from '@/base/goodsItem'
import { toDecimal } from '@/base/numbers'
import { lineBreaksAsMarkup } from '@/base/text'
import type { CloudMessage, QuickOrderPayload } from '@/common/service/cloudPosting'

export interface MaterialTab {
  key: 'groups' | 'moments'
  name: string
}

export const communityMaterialsOf = ({ communityMaterials }: GoodsItem): CommunityMaterial[] =>
  (communityMaterials?.content ?? []).filter(({ content }) => content)

export function materialTabs(goods: GoodsItem, isAuthorised: boolean): MaterialTab[] {
  const tabs: MaterialTab[] = []
  if (communityMaterialsOf(goods).length) tabs.push({ key: 'groups', name: '社群素材' })
  if (goods.momentsMarketingInfo && isAuthorised) tabs.push({ key: 'moments', name: '朋友圈素材' })
  return tabs
}

export const isPicture = ({ type }: CommunityMaterial): boolean => Number(type) === 2

export const groupMessage = (material: CommunityMaterial): CloudMessage => ({
  messageType: isPicture(material) ? 1 : 0,
  content: material.content,
})

/** Returns title, price and description. Each is an empty text if the card lacks it. */
export const momentLines = ({ title = '', actualPrice, desc = '' }: MomentMaterial): string[] => [
  title,
  toDecimal(actualPrice)?.gte(0) ? `【券后价】￥${actualPrice}` : '',
  desc,
]

export const momentComments = ({ circleText, tpwd }: MomentMaterial): string[] =>
  [circleText, tpwd].flatMap((comment) => (comment ? [lineBreaksAsMarkup(comment)] : []))

export const momentPosting = (card: MomentMaterial, { allianceType, originGoodsId }: GoodsItem): QuickOrderPayload => ({
  content: momentLines({ ...card, actualPrice: Number(card.actualPrice) || undefined }).filter(Boolean),
  imgList: card.images ?? [],
  goods: [{ allianceType, originGoodsId }],
  commentList: momentComments(card),
})
