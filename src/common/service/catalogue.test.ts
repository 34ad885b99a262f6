import { expect, it } from 'vitest'
import { newToken } from '../../../gateway/data/users'
import type { ApiResponse } from './client'
import { setSession } from './session'

type Request = (...values: unknown[]) => Promise<ApiResponse>

const modules = import.meta.glob<Record<string, unknown>>(
  ['./*.ts', '!./*.test.ts', '!./{balance,client,session,signature,login,payments,uploads}.ts'],
  {
    eager: true,
  },
)
const requests = Object.values(modules).flatMap((module) =>
  Object.entries(module).filter((entry): entry is [string, Request] => typeof entry[1] === 'function'),
)

const goods = { allianceType: 'TAOBAO', originGoodsId: '1' }
/** The argument of every request that has no entry in `values`. */
const page = { currentPage: 1, pageSize: 10, queryParams: {} }
const values: Record<string, unknown[]> = {
  getByKey: ['app.my.index.config'],
  listByType: ['MonitorTypeOptions'],
  platformLinkConversion: [{ ...goods, param: '1', paramType: 0 }],
  convertedLink: [{}],
  createConversionLink: [{ originalText: 'https://item.taobao.com/item.htm?id=1' }],
  getActivityIdByCode: [{ activityCode: 'MEITUAN_GROUP_BUY' }],
  getConfig: [{ route: '/pages/life/elm' }],
  getActivityDetailV2: [{ channel: 0, id: 1 }],
  queryBannerRegions: [{ region: 25 }],
  sendCode: [{ mobile: '13800138000', smsSendType: 0, captchaVerifyParam: 'ticket' }],
  addGoodsFootprint: [goods],
  getInviterByCode: [{ inviteCode: 'LZ7001' }],
  genShortUrl: [{ url: 'https://kz.example/#/pages/home/store?kzCode=1' }],
  ljConfDetail: [{ id: 1 }],
  getSalesRace: [{ activityId: 1 }],
  getSuperRedRace: [{ activityId: 1 }],
  getVipSprint: [{ activityId: 1 }],
  createDeviceOrder: [{ packageId: 2, orderType: 0, expectAmount: 58, payType: 1 }],
  updateUserInfo: [{ nickname: '栗子' }],
}

it('the sample gateway supports every shared request', async () => {
  const accessToken = newToken()
  const device = { appStoreChannel: 'test', appVersion: '3.0.2', appPackageName: 'test', deviceId: 'test' }
  setSession({
    accessToken: () => accessToken,
    device: () => device,
    ensureAuthorised: async () => true,
    logOut: () => {},
    isExpiring: () => false,
  })

  const refusals = await Promise.all(
    requests.map(async ([name, request]) => {
      try {
        await request(...(values[name] ?? [page]))
        return []
      } catch (failure) {
        return [[name, failure]]
      }
    }),
  )
  expect(refusals.flat()).toEqual([])
})
