import type { MallConfig } from '@/common/service/account'
import { paths } from '@/common/service/paths'
import { family, forUser, post } from '../family'
import { remember } from '../state'

/** What the user has changed since the start. */
const changes = () => remember<MallConfig>('mallConfig', () => ({}))

export default family({
  [post(paths.getMallConfig)]: ({ user }) => ({
    mallTitle: `${user.nickname}的店`,
    customerServiceWechat: user.wechatId,
    qrcodeUrl: user.wechatImage,
    ...changes(),
  }),
  'POST /api/personalMall/saveMallConfig': forUser(({ body: { mallTitle, customerServiceWechat, qrcodeUrl } }) => {
    Object.assign(changes(), { mallTitle, customerServiceWechat, qrcodeUrl })
  }),
  'POST /api/personalMall/queryMallInfo': ({ user: { avatar, nickname } }) => ({ avatar, nickname }),
})
