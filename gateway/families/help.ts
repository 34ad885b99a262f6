import { superior } from '../data/users'
import { family, forUser } from '../family'

export default family({
  'POST /api/user/getCustomerService': forUser(() => ({ wechatId: superior.wechatId })),
})
