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

/** The identity in whose name the user receives money. The latest submission applies. */
export const identity = (state: SampleState): IdentityAuthInfo => ({
  ...remember('identity', () => ({ ...first })),
  ...(state.identity as IdentityAuthInfo),
})

/**
 * Whether the user has verified their identity. With `{ authStatus: 0, isCertified: 1 }` they have
 * submitted new documents since.
 */
export function identityProof(state: SampleState) {
  const { isCertified = Number(identity(state).authStatus === 1), isAuthSubmitted = 1 } = state.identity
  return { isCertified, isAuthSubmitted }
}

export const identityRecords = () =>
  remember('identityRecords', (): IdentityAuthRecord[] => [
    { identityType: 1, authStatus: 1, createTime: ago({ days: 200 }) },
    { identityType: 3, authStatus: 2, createTime: ago({ days: 230 }) },
  ])

/**
 * A person is approved after the check on an external page. The sample approves them immediately. All
 * others wait for a review.
 */
export function submitIdentity({
  businessLicenseList,
  ...fields
}: Partial<IdentityAuthInfo> & { businessLicenseList?: string[] }): void {
  const authStatus = fields.identityType === 1 ? 1 : 0
  const submitted = {
    ...fields,
    authStatus,
    submitTime: ago({}),
    ...(businessLicenseList && { businessLicenseImgList: businessLicenseList }),
  }
  Object.assign(
    remember('identity', () => ({ ...first })),
    submitted,
  )
  identityRecords().unshift({ identityType: fields.identityType, authStatus, createTime: ago({}) })
}
