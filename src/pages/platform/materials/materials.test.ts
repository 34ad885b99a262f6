import { flushPromises } from '@vue/test-utils'
import dayjs from 'dayjs'
import { expect, it, test, vi } from 'vitest'
import { CancelledError } from '@/base/handledError'
import { apiClient } from '@/common/service/client'
import { standIns } from '@/platform/standIns'
import { nav } from '@/router'
import { maskedLoading } from '@/router/loading'
import { toastState } from '@/router/toast'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { tapButton } from '../../../../test/tapButton'
import { watchRequest } from '../../../../test/watchRequest'
import { type CouponZoneTab, materialFilterTabs, resolveCouponZoneActivity } from './collectionDetail'
import { goodsCount, groupMaterialCollections } from './collections'
import { mapMaterialGoods, materialGoodsConversionParam } from './materialGoods'
import { whileLoadingOrToast } from './whileLoadingOrToast'

it.each([
  [
    'JD',
    { itemId: '1', purchasePrice: '', finalPromotionPrice: 9.9 },
    { allianceType: 'JD', currentPrice: 9.9, cashbackAmount: 0 },
  ],
  ['JD', { itemId: '1', purchasePrice: 0, zkFinalPrice: 5 }, { currentPrice: 0, originalPrice: 5 }],
  [
    'PDD',
    {
      itemId: '1',
      taoGoldCoin: '抵3%',
      itemBasicInfo: { pictUrl: 'https://img/1' },
      publishInfo: { incomeInfo: { commissionAmount: 1.1, subsidyAmount: 0.2, subsidyRate: '0' } },
    },
    {
      allianceType: 'TAOBAO',
      image: 'https://img/1',
      cashbackAmount: '1.30',
      isExpandZone: false,
      taoGoldCoin: '抵3%',
    },
  ],
  ['TAOBAO', { itemId: '1', publishInfo: { incomeInfo: { subsidyRate: '0.5' } } }, { isExpandZone: true }],
])('maps a record of %s to goods', (platform, record, goods) => {
  expect(mapMaterialGoods(record, platform)).toMatchObject(goods)
})

it('converts JD goods by their URL and coupon, and all others by their id', () => {
  const jd = { allianceType: 'JD', originGoodsId: '1', goodsUrl: 'u', couponLink: 'c' } as const
  expect(materialGoodsConversionParam({ ...jd, couponAmount: 5 })).toBe('u-c')
  expect(materialGoodsConversionParam({ ...jd, couponAmount: '0' })).toBe('u')
  expect(materialGoodsConversionParam({ ...jd, allianceType: 'TAOBAO' })).toBe('1')
})

it('groups collections by the day of their update, and those without a valid day as history', () => {
  const midnight = dayjs().startOf('day')
  const times = [
    midnight.valueOf(),
    String(midnight.valueOf()),
    midnight.subtract(1, 'minute').format('YYYY-MM-DD HH:mm:ss'),
  ]
  const old = [midnight.subtract(2, 'day').valueOf(), 'bald', undefined, midnight.add(1, 'day').valueOf()]
  const sections = groupMaterialCollections([...old, ...times].map((updateTime, id) => ({ id, updateTime })))
  expect(sections.map(({ key, list }) => [key, list.map(({ id }) => id)])).toEqual([
    ['today', [4, 5]],
    ['yesterday', [6]],
    ['history', [0, 1, 2, 3]],
  ])
})

it('returns the total number of goods in a collection, or the number of visible ones if the total is missing', () => {
  const previewGoods = Array.from({ length: 6 }, () => ({}))
  expect(['', 'abc', '12'].map((totalCount) => goodsCount({ totalCount, previewGoods }))).toEqual([4, 0, 12])
})

it.each([
  [
    'tabs for the categories, not for the brands',
    '[{"id":"7","name":"零食","alias":" "}]',
    '[{"name":"A"}]',
    ['全部', '零食'],
  ],
  ['tabs for the brands with their aliases', '[]', '[{"name":"A","alias":"甲"},{"name":"B"}]', ['全部', '甲', 'B']],
  ['no tabs if neither list can be parsed', '{', undefined, []],
])('returns %s', (_name, levelOneCategories, brandNames, names) => {
  expect(materialFilterTabs({ levelOneCategories, brandNames }).map(({ name }) => name)).toEqual(names)
})

test('the material centre lists the collections of each platform, and lets the user open and share them', async () => {
  const [taobao, jd] = ['getMaterialBlockList', 'getJdMaterialBlockList'].map((name) =>
    watchRequest(`/api/homePage/${name}`),
  )
  const screen = await openPage('/pages/platform/wljh', { allianceType: 'NONE', title: ' ' }, { signedIn: true })
  await vi.waitFor(() => expect(screen.text()).toMatch(/精选货盘.*今日更新.*共\d+件商品/))
  await tapButton(screen, '京东')
  const page = { currentPage: 1, pageSize: 20 }
  expect(jd!()).toEqual([{ ...page, queryParams: {} }])
  await tapButton(screen, '淘宝')
  await screen.get('input').setValue(' 护肤 ')
  await screen.get('form').trigger('submit')
  await vi.waitFor(() => expect(screen.findAll('article')).toHaveLength(1))
  expect(taobao!().at(-1)).toEqual({ ...page, queryParams: { allianceType: 'TAOBAO', materialName: '护肤' } })

  const title = screen.get('article h3').text()
  await tapButton(screen, `分享${title}`)
  await tapButton(screen, '复制链接')
  await vi.waitFor(() => expect(standIns.clipboard).toMatch(new RegExp(`^${title}\nhttp`)))
  await screen.get('article').trigger('click')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/platform/wljh-detail'))
})

test('the goods of a collection can be filtered, and a chosen filter is reset if it disappears', async () => {
  const requests = watchRequest('/api/homePage/getMaterialBlockGoodsList')
  const screen = await openPage('/pages/platform/wljh-detail', { id: 100, allianceType: 'TAOBAO' }, { signedIn: true })
  await tapButton(screen, '热卖')
  const all = { id: 100, pageNo: 1, pageSize: 20 }
  await vi.waitFor(() => expect(requests().at(-1)).toEqual({ ...all, levelOneCategoryId: 2 }))
  sample.set({ failures: { '/api/homePage/getMaterialBlockFilterOptions': 500 } })
  await tapButton(screen, '刷新')
  await vi.waitFor(() => expect(requests().at(-1)).toEqual(all))
  expect(screen.findAll('[role=tab]')).toHaveLength(0)
})

/** The gateway knows the coupon's target, but not the activity. */
function resolveActivity(tab: CouponZoneTab) {
  vi.spyOn(apiClient, 'request').mockImplementation(
    async ({ url }) => ({ data: url.includes('batchQuery') ? [{ id: 1 }] : null }) as never,
  )
  return whileLoadingOrToast('跳转失败', (loading) => resolveCouponZoneActivity(tab, loading))
}

it.each<[string, CouponZoneTab]>([
  ['暂无跳转目标', { name: '没有目标' }],
  ['暂无活动信息', { functionId: 1 }],
])('shows "%s" if a coupon has no activity', async (message, tab) => {
  expect(await resolveActivity(tab)).toBeUndefined()
  expect(toastState.text).toBe(message)
})

it('shows nothing about a coupon after the user has gone back', async () => {
  toastState.text = ''
  const activity = resolveActivity({ functionId: 1 })
  maskedLoading()!.leave()
  await expect(activity).rejects.toThrow(CancelledError)
  await flushPromises()
  expect(toastState.text).toBe('')
})
