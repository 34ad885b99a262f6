import type { WithdrawAccount } from '@/common/service/withdrawAccount'
import { remember, type SampleState } from '../state'
import { identity } from './identity'

const saved = () =>
  remember(
    'withdrawAccount',
    (): WithdrawAccount => ({ exist: 0, channel: 0, realName: '李栗', withdrawTo: '13800138000' }),
  )

/** The account that receives the user's money. */
export const boundAccount = (state: SampleState): WithdrawAccount => ({
  companyName: identity(state).companyName,
  ...saved(),
  ...state.withdrawal,
})
export const bindAccount = (fields: WithdrawAccount) => Object.assign(saved(), { exist: 0, ...fields })
