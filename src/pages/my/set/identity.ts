import { withNumbers } from '@/base/numbers'
import { getTipAuthLink, type TipLink, type TipsConfig } from '@/common/notices/tipsConfig'
import { authStatuses, type IdentityType, identityTypes } from '@/common/service/account'
import { get, post, query } from '@/common/service/client'
import type { ListReply, ListRequest } from '@/common/service/lists'

/** The name of each identity type, and the texts for its fields. */
export const identityTexts = {
  [identityTypes.person]: { name: '自然人' },
  [identityTypes.business]: { name: '个体工商户', companyLabel: '个体工商户名称', person: '经营者' },
  [identityTypes.company]: { name: '企业', companyLabel: '企业名称', person: '法人' },
} as const

/** The name and the colour of each `authStatus`. */
export const authStatusTexts: Readonly<Record<number, { name: string; color: string }>> = {
  [authStatuses.underReview]: { name: '待审核', color: '#0084FF' },
  [authStatuses.approved]: { name: '审核通过', color: '#2FA700' },
  [authStatuses.rejected]: { name: '审核失败', color: '#FF2D35' },
}

export const isIdentityType = (type: unknown): type is IdentityType => Object.hasOwn(identityTexts, String(type))

interface Person {
  realName: string
  idCardNo: string
}
interface Company {
  companyName: string
  creditCode: string
  legalPersonName: string
  legalPersonIdCard: string
  legalPersonIdCardFrontImg: string
  legalPersonIdCardBackImg: string
}

/** The values of the form. Each type only sends its own fields. */
export interface IdentityAuthForm extends Person, Company {
  identityType: IdentityType
  businessLicenseList: string[]
}

export interface IdentityAuthInfo extends Partial<Person & Company> {
  identityType?: IdentityType
  /** One of `authStatuses`. */
  authStatus?: number
  submitTime?: string
  /** Why it was rejected. */
  authRemark?: string
  businessLicenseImgList?: string[]
}

export type IdentityAuthRecord = Pick<IdentityAuthInfo, 'identityType' | 'authStatus'> & { createTime?: string }

export function submissionOf({ identityType, realName, idCardNo, ...company }: IdentityAuthForm) {
  const head = { supportYzh: true, identityType }
  return identityType === identityTypes.person ? { ...head, realName, idCardNo } : { ...head, ...company }
}

/** For a person, the response may contain the `url` of a web page on which the check continues. */
export const submitIdentity = (body: ReturnType<typeof submissionOf>) =>
  post<{ url?: string }>('/api/userIdentityAuth/submit', body)
export async function getIdentityInfo() {
  const reply = await get<IdentityAuthInfo | null>('/api/userIdentityAuth/getInfo')
  return { ...reply, data: reply.data && withNumbers(reply.data, ['identityType', 'authStatus']) }
}
export const queryIdentityRecords = (body: ListRequest) =>
  query<ListReply<IdentityAuthRecord>>('/api/userIdentityAuth/pageQuery', body)

/**
 * Checks a resident ID number of 18 characters. Residence permits for people from elsewhere have
 * numbers of the same form.
 */
export const idCardProblem = (number: string): string | undefined =>
  /^[1-9]\d{5}(19|20)\d\d(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dX]$/i.test(number)
    ? undefined
    : '请输入正确的身份证号'

export const agreementOf = (config: TipsConfig | null, type: IdentityType | undefined): TipLink =>
  getTipAuthLink(config, type) ?? { text: '《认证服务协议》', url: '/pages/my/set/identity-rule' }
