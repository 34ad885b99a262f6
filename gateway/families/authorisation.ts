import { fail, family, forUser, type SampleRequest } from '../family'

/** The platform's own page, on which the user agrees to the authorisation. */
const page = (platform: string) => `/sample/authorise/${platform}`
const links = (platform: string, scheme: string) => ({
  mobileUrl: `${scheme}://authorise?url=${page(platform)}`,
  h5Url: page(platform),
})

const authorise = ({ state }: SampleRequest, platform: string) => {
  state.refusedPlatforms = state.refusedPlatforms.filter((refused) => refused !== platform)
}

export default family({
  'GET /api/user/getAuthorizationInfo': ({ user: { taobaoAuth, pddAuth, vip, jdAuth } }) => ({
    taobaoAuth,
    pddAuth,
    vip,
    jdAuth,
  }),
  'GET /api/allianceAccount/getTbkCurrentAppKey': () => '21000001',
  'POST /api/platformAuthorization/taoBaoAuthorization': forUser((request) => {
    if (!request.body.code) fail(2098, '授权失败', '该淘宝账号已授权给其他用户，请更换账号后再试')
    authorise(request, 'TAOBAO')
  }),
  'POST /api/platformAuthorization/pddAuthorization': forUser(() => links('PDD', 'pinduoduo')),
  'POST /api/platformAuthorization/vipAuthorization': forUser(({ state }) => ({
    isAuthorized: !state.refusedPlatforms.includes('VIP'),
    ...links('VIP', 'vipshop'),
  })),
  'POST /api/platformAuthorization/getJdCode': forUser(() => ({ url: page('JD') })),
  'GET /api/app/jdAuthCallBackApp': forUser((request) => {
    if (!request.query.code) return 0
    authorise(request, 'JD')
    return 1
  }),
})
