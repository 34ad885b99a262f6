import { post, query } from './client'
import { paths } from './paths'

export interface AccountSecurityInfo {
  wechatBind?: number
  mobile?: string
  isCertified?: number
  isAuthSubmitted?: number
  wechatNickname?: string
  wechatId?: string
  avatar?: string
}

export const getAccountSecurityInfo = () => query<AccountSecurityInfo>(paths.getAccountSecurityInfo)

export interface IdentityStatus {
  /** 1 natural person, 2 individual business, 3 company. */
  identityType?: number
  isCertified?: number
  isAuthSubmitted?: number
  /** 0 under review, 1 approved, 2 rejected. */
  authStatus?: number
  realName?: string
  legalPersonName?: string
  companyName?: string
}

export const getIdentityStatus = () => query<IdentityStatus>(paths.getIdentityStatus)

export interface WithdrawConfig {
  /** 0 means that a withdrawal needs a confirmed identity. */
  withdrawIdentityAuthEnable?: number
  /** Months within which the withdrawal identity may be changed. */
  withdrawBodyChangeValidityPeriod?: number
  /** Plain text with line breaks, or markup. */
  withdrawIdentityAuthRuleDesc?: string
  withdrawSupplementDesc?: string
}

export const getWithdrawConfig = () => query<WithdrawConfig>(paths.getWithdrawConfig)

export interface UpgradeCondition {
  /** 0: inviting users; any other value: earning by promotion. */
  type: number
  currentNumber?: number
  effectiveNumber?: number
  estimatedCommissionYuan?: number
  estimatedIncome?: number
  income?: number
}

/** A way to reach the next level. `levelId` is the current one. */
export interface UpgradePath {
  levelId: number
  cmUpgradeRuleSubDTOList?: UpgradeCondition[]
}

export const getUpgradeRules = () => query<UpgradePath[]>(paths.getUpgradeRules)

/** Resolves with type 0 if the user doesn't meet the conditions. */
export const applyUpgrade = () => post<{ type?: number }>(paths.applyUpgrade)

export interface MallConfig {
  mallTitle?: string
  customerServiceWechat?: string
  qrcodeUrl?: string
}

export const getMallConfig = () => query<MallConfig>(paths.getMallConfig)
