import { copyWhenLoaded } from '@/common/clipboard/copyText'
import { openGoods } from '@/common/jumps/openGoods'
import { copyMsg } from '@/common/service/sourceGroups'
import { whileLoading } from '@/common/taps/whileLoading'
import { toast } from '@/router'
import { useUserStore } from '@/store/modules/user'
import { buyGroupGoods, type GroupMessage, messageTypes } from './officialGroupRequests'

export const isText = ({ msgType }: GroupMessage): boolean =>
  msgType === messageTypes.text || msgType === messageTypes.note

/** Loads the message's text with the user's own links. Undefined if the gateway returns none. */
export const ownText = async ({
  msgId,
  sourceMaterial,
  materialText: content = '',
}: GroupMessage): Promise<string | undefined> => (await copyMsg({ msgId, sourceMaterial, content })).data?.copyInfo

export async function copyMessage(message: GroupMessage): Promise<void> {
  if (!(await useUserStore().ensureAllPlatformsAuthorised())) return
  await whileLoading(() => copyWhenLoaded(ownText(message), '已复制到剪切板'))
}

export async function buyFromMessage(message: GroupMessage): Promise<void> {
  if (!(await useUserStore().ensureAllPlatformsAuthorised())) return
  const { msgId, sourceMaterial, materialText: content, allianceType, originGoodsId } = message
  const { data } = await whileLoading(() =>
    buyGroupGoods({ msgId, sourceMaterial, content, allianceType, originGoodsId }),
  )
  if (data?.originGoodsId && data.allianceType)
    openGoods({ originGoodsId: data.originGoodsId, allianceType: data.allianceType })
  else toast('该商品已失效')
}
