import { expect, test, vi } from 'vitest'
import { apiClient } from '@/common/service/client'
import { paths } from '@/common/service/paths'
import { saveShareList } from '@/common/service/shareLists'
import { nav } from '@/router'
import { useShareListStore } from '@/store/modules/shareList'
import { searchGoods } from '../../../../gateway/data/goods'
import { openPage } from '../../../../test/openPage'
import { waitForText } from '../../../../test/waitForText'
import { watchRequest } from '../../../../test/watchRequest'
import { listSaver } from './saveList'
import { buildShareListSaveReq, normalizeShareListDetail } from './shareListRecords'

const goods = searchGoods({ platform: 'JD' }).slice(0, 12)
const draft = normalizeShareListDetail(
  { shareListId: 'draft', listTitle: '还没保存的清单', cover: '/cover.png' },
  goods,
)!

test('shows a preview of the unsaved list from the editor', async () => {
  useShareListStore().setDraft(draft)
  const screen = await openPage('/pages/my/goods/bill-edit', { id: 'draft', preview: 1 }, { signedIn: true })
  await vi.waitFor(() => expect(screen.findAll('.share-goods')).toHaveLength(12))
  expect(screen.text()).toContain('还没保存的清单')
  expect(screen.text()).toContain('返回继续编辑')
  expect(screen.text()).not.toContain('分享好友')
})

test('shows a message when the draft no longer exists', async () => {
  const screen = await openPage('/pages/my/goods/bill-edit', { id: 'draft', preview: 1 }, { signedIn: true })
  await waitForText(screen, '清单不存在')
})

test('reloads the goods of a list on return only if the list was saved in the meantime', async () => {
  // With the clock stopped, every save gets the same update time, as it happens to lists that are
  // saved within one minute.
  vi.setSystemTime('2027-01-04 12:00:00')
  const goodsRequests = watchRequest(paths.getShareListGoodsPage)
  const screen = await openPage('/pages/my/goods/bill-edit', { id: 1 }, { signedIn: true })
  await waitForText(screen, '宿舍好物清单')
  await vi.waitFor(() => expect(screen.findAll('.share-goods').length).toBeGreaterThan(0))
  goodsRequests()

  const detailRequests = watchRequest(paths.getShareListDetail)
  await nav.push('/pages/my/goods/share-step')
  await nav.back()
  await vi.waitFor(() => expect(detailRequests()).toHaveLength(1))
  await saveShareList(buildShareListSaveReq({ ...draft, shareListId: '1', listTitle: '换了名字' }))
  expect(goodsRequests()).toEqual([])
  await nav.push('/pages/my/goods/share-step')
  await nav.back()
  await waitForText(screen, '换了名字')
  await waitForText(screen, goods[0]!.title)

  await nav.push('/pages/my/goods/share-step')
  await listSaver('1')({ ...draft, listTitle: '换了名字', goods: draft.goods.slice(1) })
  await nav.back()
  await vi.waitFor(() => expect(screen.text()).not.toContain(goods[0]!.title))
})

test('shows the new version of a list whose save ends while the page is loading', async () => {
  vi.restoreAllMocks()
  const { request } = apiClient
  const newVersion = { ...draft, listTitle: '刚改的名字', goods: draft.goods.slice(0, 1) }
  const saveOnce = vi.fn().mockImplementationOnce(() => listSaver('1')(newVersion))
  vi.spyOn(apiClient, 'request').mockImplementation(async (options) => {
    const reply = await request.call(apiClient, options)
    if (options.url === paths.getShareListDetail) await saveOnce()
    return reply as never
  })
  const screen = await openPage('/pages/my/goods/bill-edit', { id: 1 }, { signedIn: true })
  await waitForText(screen, '刚改的名字')
  await vi.waitFor(() => expect(screen.findAll('.share-goods')).toHaveLength(1))
})
