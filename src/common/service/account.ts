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

/** As what users receive their money: as a natural person, an individual business or a company. */
export const identityTypes = { person: 1, business: 2, company: 3 } as const
export type IdentityType = (typeof identityTypes)[keyof typeof identityTypes]
/** Businesses and companies have a licence and write invoices. Natural persons don't. */
export const isBusiness = (type: unknown): type is 2 | 3 =>
  type === identityTypes.business || type === identityTypes.company

export const authStatuses = { underReview: 0, approved: 1, rejected: 2 } as const

export interface IdentityStatus {
  /** An `IdentityType`. */
  identityType?: number
  isCertified?: number
  isAuthSubmitted?: number
  /** One of `authStatuses`. */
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
