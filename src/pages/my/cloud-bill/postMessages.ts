import { ensureCloudBillingOnline } from '@/common/cloudDevice/cloudBillingOnline'
import { hasAllPlatforms } from '@/common/cloudDevice/device'
import { postOnce, sendThroughWechat } from '@/common/materials'
import { createBatchCircle, vovGroupMaterialCreateBatchMessage } from '@/common/service/cloudPosting'
import { isOn } from '@/common/settings/remoteSetting'
import { toast } from '@/router'
import { type GroupMessage, messageTypes } from './groupRequests'
import { isText } from './messageActions'

const lacksText = '请至少选择一条文案'

/** The hosted WeChat is online, and the user has links of his own on every platform. When not, the page for what lacks has opened. */
const mayPost = async (): Promise<boolean> => (await ensureCloudBillingOnline()) && hasAllPlatforms()

/** WeChat takes no notes into groups. */
const forGroup = (chosen: readonly GroupMessage[]) => chosen.filter(({ msgType }) => msgType !== messageTypes.note)

/** Whether these can go to a group. When not, he has been told why. */
export async function maySendToGroup(chosen: readonly GroupMessage[], count: number): Promise<boolean> {
  if (!(await mayPost())) return false
  if (!count) toast('请选择要发送的素材')
  else if (!forGroup(chosen).length) toast(lacksText)
  else return true
  return false
}

/** `sent` is called once they are known to have gone out. */
export const sendToGroup = (targetChartRoomId: string, chosen: readonly GroupMessage[], sent: () => void): Promise<void> =>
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
    sent()
  })

/** All of them as one moment: their texts, pictures and goods. */
export const sendToMoments = (chosen: readonly GroupMessage[], count: number, sent: () => void): Promise<void> =>
  postOnce(async () => {
    if (!(await mayPost())) return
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
    sent()
  })
