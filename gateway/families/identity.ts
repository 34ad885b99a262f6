import { paths } from '@/common/service/paths'
import { identity, identityProof, identityRecords, submitIdentity } from '../data/identity'
import { parameters } from '../data/parameters'
import { family, forUser, paged, post } from '../family'

export default family({
  [post(paths.getIdentityStatus)]: forUser(({ state }) => {
    const { identityType, authStatus, realName, legalPersonName, companyName } = identity(state)
    return { identityType, authStatus, realName, legalPersonName, companyName, ...identityProof(state) }
  }),
  'GET /api/userIdentityAuth/getInfo': forUser(({ state }) => identity(state)),
  'POST /api/userIdentityAuth/pageQuery': forUser(({ body }) => paged(identityRecords(), body)),
  'POST /api/userIdentityAuth/submit': forUser(({ body: { supportYzh: _supportYzh, ...fields }, state }) => {
    submitIdentity(fields)
    const hasPartner = Number(state.parameters.yzh_withdraw_enable ?? parameters.yzh_withdraw_enable)
    return fields.identityType === 1 && hasPartner ? { url: '/sample/identity-check?person=1' } : null
  }),
})
