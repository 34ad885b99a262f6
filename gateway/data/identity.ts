import type { IdentityAuthInfo, IdentityAuthRecord } from '@/pages/my/set/identity'
import { remember, type SampleState } from '../state'
import { bannerPicture } from './pictures'
import { ago } from './time'

const first: IdentityAuthInfo = {
  identityType: 1,
  authStatus: 1,
  submitTime: ago({ days: 200 }),
  realName: '李栗',
  idCardNo: '3301**********0018',
  companyName: '栗树湾科技有限公司',
  creditCode: '91330100MA2SAMPLE1',
  legalPersonName: '王板',
  legalPersonIdCard: '3301**********0026',
  businessLicenseImgList: [bannerPicture('scroll', '营业执照')],
  legalPersonIdCardFrontImg: bannerPicture('identification-card', '人像面'),
  legalPersonIdCardBackImg: bannerPicture('identification-card', '国徽面'),
}

/** In whose name the user gets his money. What he has submitted last counts. */
export const identity = (state: SampleState): IdentityAuthInfo => ({
  ...remember('identity', () => ({ ...first })),
  ...(state.identity as IdentityAuthInfo),
})

/** Whether he has proved it. Who has may hand in new papers: `{ authStatus: 0, isCertified: 1 }`. */
export function identityProof(state: SampleState) {
  const { isCertified = Number(identity(state).authStatus === 1), isAuthSubmitted = 1 } = state.identity
  return { isCertified, isAuthSubmitted }
}

export const identityRecords = () =>
  remember('identityRecords', (): IdentityAuthRecord[] => [
    { identityType: 1, authStatus: 1, createTime: ago({ days: 200 }) },
    { identityType: 3, authStatus: 2, createTime: ago({ days: 230 }) },
  ])

/** A person's is approved once the outside page has checked it, here at once; all others wait for a review. */
export function submitIdentity({ businessLicenseList, ...fields }: Partial<IdentityAuthInfo> & { businessLicenseList?: string[] }): void {
  const authStatus = fields.identityType === 1 ? 1 : 0
  const given = { ...fields, authStatus, submitTime: ago({}), ...(businessLicenseList && { businessLicenseImgList: businessLicenseList }) }
  Object.assign(
    remember('identity', () => ({ ...first })),
    given,
  )
  identityRecords().unshift({ identityType: fields.identityType, authStatus, createTime: ago({}) })
}
