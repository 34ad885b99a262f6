import { expect, it, vi } from 'vitest'
import { instantGateway } from '../../../test/instantGateway'
import { paramTypes, platformLinkConversion } from './convertLink'
import { setSession } from './session'

it('removes the fields that a platform has no link for', async () => {
  const device = { appStoreChannel: '', appVersion: '', appPackageName: '', deviceId: '' }
  setSession({
    accessToken: () => 'token',
    device: () => device,
    ensureAuthorised: async () => true,
    logOut: () => {},
    isExpiring: () => false,
  })
  const gateway = instantGateway()
  const convert = async () =>
    (await platformLinkConversion({ allianceType: 'JD', param: '1', paramType: paramTypes.goods })).data
  gateway.answers = { platformLinkConversion: { convertedUrl: null, convertedCode: '口令', extraData: null } }
  expect(await convert()).toEqual({ convertedCode: '口令' })
  gateway.answers = {}
  expect(await convert()).toEqual({})
  vi.unstubAllGlobals()
})
