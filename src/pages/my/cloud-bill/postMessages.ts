import { ensureReadyToPost } from '@/common/cloudDevice/device'
import { postOnce, sendThroughWechat } from '@/common/materials'
import { createBatchCircle, vovGroupMaterialCreateBatchMessage } from '@/common/service/cloudPosting'
import { isOn } from '@/common/settings/remoteSetting'
import { toast } from '@/router'
import { isText } from './messageActions'
import { type GroupMessage, messageTypes } from './officialGroupRequests'

const lacksText = '请至少选择一条文案'

/** Leaves out notes, because WeChat can't send them to groups. */
const forGroup = (chosen: readonly GroupMessage[]) => chosen.filter(({ msgType }) => msgType !== messageTypes.note)

/**
 * Resolves with whether the messages can be sent to a group. If not, the user has seen the reason. `chosen` are the
 * selected messages that are listed; `count` also includes those that a search has hidden.
 */
export async function ensureCanSendToGroup(chosen: readonly GroupMessage[], count: number): Promise<boolean> {
  if (!(await ensureReadyToPost())) return false
  if (!count) toast('请选择要发送的素材')
  else if (!forGroup(chosen).length) toast(lacksText)
  else return true
  return false
}

/** Calls `onSent` once the messages are known to have been sent. */
export const sendToGroup = (
  targetChartRoomId: string,
  chosen: readonly GroupMessage[],
  onSent: () => void,
): Promise<void> =>
  postOnce(async () => {
    const content = forGroup(chosen).map(
      ({ msgType, materialText = '', allianceType, originGoodsId, msgId, sourceMaterial, convertType }) => ({
        allianceType,
        originGoodsId,
        messageType: msgType,
        content: materialText,
        msgId,
        sourceMaterial,
        convertType,
      }),
    )
    if (!content.length) return toast(lacksText)
    await sendThroughWechat(() => vovGroupMaterialCreateBatchMessage({ targetChartRoomId, content }))
    onSent()
  })

/** Posts the texts, pictures and goods of the messages together as one moment. */
export const sendToMoments = (chosen: readonly GroupMessage[], count: number, onSent: () => void): Promise<void> =>
  postOnce(async () => {
    if (!(await ensureReadyToPost())) return
    if (!count) return toast('请选择要发送的素材')
    const messages = chosen.filter(({ msgType }) => msgType !== messageTypes.channel)
    const textsOf = (list: GroupMessage[]) => list.flatMap(({ materialText }) => materialText || [])
    const content = textsOf(messages.filter(isText))
    if (!content.length) return toast(lacksText)
    const posting = {
      msgIdList: messages.map(({ msgId }) => msgId),
      content,
      imgList: textsOf(messages.filter(({ msgType }) => msgType === messageTypes.media)),
      goods: messages
        .filter(({ hasBuyButton }) => isOn(hasBuyButton))
        .map(({ allianceType, originGoodsId }) => ({ allianceType, originGoodsId })),
      commentList: [],
    }
    await sendThroughWechat(() => createBatchCircle(posting))
    onSent()
  })
