import { afterEach, describe, expect, it } from 'vitest'
import { settings } from '@/base/settings'
import { signParams } from '@/common/service/signature'
import { gateway } from './app'
import { newToken } from './data/users'
import type { Fields } from './family'
import { sample } from './state'

const device = {
  channel: '0',
  app_store_channel: 'test',
  app_version: '3.0.2',
  app_package_name: 'test',
  app_device_id: 'test',
}

const ask = async (path: string, body?: Fields, headers: Record<string, string> = {}): Promise<Fields> => {
  const reply = await gateway.request(`/app${path}`, {
    method: body ? 'POST' : 'GET',
    headers: { ...device, 'Content-Type': 'application/json', ...headers },
    ...(body && { body: JSON.stringify(body) }),
  })
  return reply.json()
}
const signedIn = { accessToken: newToken() }

afterEach(() => sample.reset())

describe('request checks', () => {
  it('names the path of an unknown request', async () => {
    expect((await ask('/api/no/such')).error).toMatchObject({
      code: 404,
      msg: expect.stringContaining('GET /api/no/such'),
    })
  })

  it('accepts a signed request only with the correct signature', async () => {
    const path = '/api/lzv/common/lzParam/getByKey?key=yzh_withdraw_enable'
    const signature = signParams({ key: 'yzh_withdraw_enable', timestamp: '1' }, settings.apiSecret)
    expect((await ask(path, undefined, { timestamp: '1', signature })).data.paramValue).toBe('1')
    expect((await ask(path, undefined, { timestamp: '2', signature })).error.code).toBe(401)
  })

  it('requires a new login when the token has expired, and accepts the new token', async () => {
    expect((await ask('/api/user/getBaseInfo', undefined, signedIn)).data.nickname).toBe('栗子同学')
    sample.set({ tokenExpired: true })
    expect((await ask('/api/user/getBaseInfo', undefined, signedIn)).error.code).toBe(2005)
    const { accessToken } = (await ask('/api/user/login', { mobile: '13800138000', code: '1' })).data
    expect((await ask('/api/user/getBaseInfo', undefined, { accessToken })).error.code).toBe(0)
  })
})

it('can be offline, fail for a given path, and return empty lists', async () => {
  const path = '/api/search/searchResultList'
  sample.set({ emptyLists: [path] })
  expect((await ask(path, { requestId: 1, pageSize: 5 })).data).toMatchObject({ resultList: [], requestId: -1 })
  sample.set({ failures: { [path]: { code: 1009, hint: '稍后再试' } } })
  expect((await ask(path, {})).error).toMatchObject({ code: 1009, hint: '稍后再试' })
  sample.set({ offline: true })
  await expect(ask(path, {})).rejects.toThrow('Failed to fetch')
})

it.each(['currentPage', 'requestId'])('pages through a whole list by %s, without duplicates', async (field) => {
  const ids: string[] = []
  for (let page = 1; page > 0; ) {
    const { resultList, requestId } = (await ask('/api/search/searchResultList', { [field]: page, pageSize: 50 })).data
    ids.push(...resultList.map((item: Fields) => item.originGoodsId))
    const nextPage = resultList.length ? page + 1 : 0
    page = field === 'requestId' ? requestId : nextPage
  }
  expect(ids.length).toBeGreaterThan(300)
  expect(new Set(ids).size).toBe(ids.length)
})

describe('goods are consistent across requests', () => {
  it('opens, converts, collects and finds goods from a list', async () => {
    const [item] = (await ask('/api/roz/jd/querySearchGoodsWaterfall', { currentPage: 1, pageSize: 1 })).data.resultList
    const { originGoodsId, allianceType, title, originalPrice, couponAmount, currentPrice } = item
    expect(originalPrice - couponAmount).toBeCloseTo(currentPrice)

    const link = await ask(
      '/api/convertLink/platformLinkConversion',
      { allianceType, param: item.goodsUrl, paramType: 0 },
      signedIn,
    )
    expect(link.data.convertedUrl).toContain(originGoodsId)
    const copied = await ask('/api/convertLink/getGoodsDetail', { originalText: `看看这个 ${link.data.convertedCode}` })
    expect(copied.data.goodsList).toMatchObject([{ originGoodsId }])

    await ask('/api/userGoodsCollection/add', item, signedIn)
    expect((await ask('/api/goodsDetail/getGoodsDetail', { originGoodsId }, signedIn)).data).toMatchObject({
      title,
      isCollected: true,
    })
    const found = await ask('/api/roz/jd/querySearchGoodsWaterfall', {
      currentPage: 1,
      queryParams: { keyword: title },
    })
    expect(found.data.resultList).toContainEqual(item)
  })

  it('refuses to convert goods that are not promoted, or whose platform the user has not authorised', async () => {
    const convert = (allianceType: string, param: string) =>
      ask('/api/convertLink/platformLinkConversion', { allianceType, param, paramType: 0 }, signedIn)
    const [item] = (await ask('/api/search/searchResultList', { queryParams: { keyword: '暂不支持推广' } })).data
      .resultList
    expect((await convert('TAOBAO', item.originGoodsId)).error.code).toBe(1006)
    sample.set({ refusedPlatforms: ['PDD'] })
    expect((await convert('PDD', '1')).error.code).toBe(1003)
    expect((await ask('/api/user/getBaseInfo', undefined, signedIn)).data).toMatchObject({ pddAuth: 0, jdAuth: 1 })
  })
})
