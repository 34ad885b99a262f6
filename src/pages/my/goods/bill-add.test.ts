import { expect, test, vi } from 'vitest'
import { paths } from '@/common/service/paths'
import { getMyShareListPage, getShareListGoodsPage } from '@/common/service/shareLists'
import { nav } from '@/router'
import { maskedLoading } from '@/router/loading'
import { toastState } from '@/router/toast'
import { useShareListStore } from '@/store/modules/shareList'
import { searchGoods } from '../../../../gateway/data/goods'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { buttonOf, tapButton } from '../../../../test/tapButton'
import { waitForText } from '../../../../test/waitForText'
import { watchRequest } from '../../../../test/watchRequest'
import { toShareListGoods } from './shareListRecords'

test('creates one list from the pending goods and the pasted ones', async () => {
  const [waiting, pasted] = searchGoods({ platform: 'JD' })
  const store = useShareListStore()
  store.setPendingGoods(toShareListGoods(waiting!))
  const saved = watchRequest<{ shareListId?: string; shareListGoodsReqDTOS: { originGoodsId: string }[] }>(
    paths.saveShareList,
  )
  const screen = await openPage('/pages/my/goods/bill-add', {}, { signedIn: true })
  await waitForText(screen, waiting!.title)

  await tapButton(screen, '立即创建')
  await waitForText(screen, '请选择清单封面')
  await vi.waitFor(() => screen.get('[aria-label=封面1]').trigger('click'))
  await screen.get('[placeholder="请输入清单标题（必填）"]').setValue(' 我的清单 ')

  const box = screen.get<HTMLTextAreaElement>('[placeholder="请粘贴商品口令/链接"]')
  await box.setValue('没有商品')
  await tapButton(screen, '识别')
  await waitForText(screen, '未识别到商品')
  expect(box.element.value).toBe('没有商品')
  sample.set({ offline: true })
  await tapButton(screen, '识别')
  await waitForText(screen, '网络错误,请求超时')
  sample.set({ offline: false })
  await box.setValue(`http://localhost:3000${pasted!.goodsUrl} http://localhost:3000${waiting!.goodsUrl}`)
  await tapButton(screen, '识别')
  await waitForText(screen, '添加成功')
  expect(box.element.value).toBe('')

  await tapButton(screen, '立即创建')
  await waitForText(screen, '创建成功')
  await screen.get('.foot > .van-button').trigger('click')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/my/goods/bill-edit'))
  const [request, ...others] = saved()
  expect(others).toEqual([])
  expect(request).toMatchObject({
    listTitle: '我的清单',
    shareListGoodsReqDTOS: [waiting, pasted].map((item) => ({
      originGoodsId: item!.originGoodsId,
      couponPrice: item!.couponAmount,
    })),
  })
  expect(request).not.toHaveProperty('shareListId')
  expect(store.pendingGoods).toEqual([])
})

test('does not save a list until it has loaded completely, and then saves all its goods', async () => {
  sample.set({ failures: { [paths.getShareListDetail]: 500 } })
  const saved = watchRequest<{ shareListId?: string; shareListGoodsReqDTOS: { originGoodsId: string }[] }>(
    paths.saveShareList,
  )
  const screen = await openPage('/pages/my/goods/bill-add', { id: 3 }, { signedIn: true })
  await waitForText(screen, '重新加载')
  expect(buttonOf(screen, '保存')).toBeUndefined()

  sample.set({ failures: {} })
  await tapButton(screen, '重新加载')
  await vi.waitFor(() => expect(screen.findAll('[aria-label=删除商品]')).toHaveLength(20))
  await screen.get('[aria-label=删除商品]').trigger('click')

  sample.set({ failures: { [paths.getShareListGoodsPage]: 500 } })
  await tapButton(screen, '保存')
  await waitForText(screen, '商品未加载完')
  expect(saved()).toEqual([])
  sample.set({ failures: {} })
  // The next page is still loading when the user saves.
  await tapButton(screen, '加载更多')
  await tapButton(screen, '保存')
  const request = await vi.waitFor(() => saved()[0] ?? expect.fail())
  expect(request).toMatchObject({ shareListId: '3' })
  expect(new Set(request.shareListGoodsReqDTOS.map(({ originGoodsId }) => originGoodsId)).size).toBe(44)
})

test('adds the chosen favourites to the list in the editor, except those that it already contains', async () => {
  const screen = await openPage('/pages/my/goods/import', { from: 'shareList' }, { signedIn: true })
  await vi.waitFor(() => expect(screen.findAll('.goods-row')).toHaveLength(10))
  await tapButton(screen, '完成添加')
  expect(screen.text()).toContain('请选择商品')
  await screen.get('.selection-bar > button').trigger('click')
  expect(screen.get('.selection-bar').text()).toMatch(/取消（已选 10 件）/)
  await tapButton(screen, '完成添加')
  await vi.waitFor(() => expect(useShareListStore().importGoods).toHaveLength(10))

  const { importGoods } = useShareListStore()
  useShareListStore().setPendingGoods(importGoods[3])
  await nav.relaunch('/pages/my/goods/bill-add')
  await vi.waitFor(() => expect(screen.findAll('[aria-label=删除商品]')).toHaveLength(10))
  expect(useShareListStore().importGoods).toEqual([])
})

test('keeps the user’s own price when goods are added again that are on a later page of the list', async () => {
  const { data } = await getShareListGoodsPage({ currentPage: 2, pageSize: 20, queryParams: { shareListId: '3' } })
  const stored = data!.resultList![9]!
  useShareListStore().setImportGoods([{ ...toShareListGoods(stored), realPrice: 1.11 }])
  const saved = watchRequest<{ shareListGoodsReqDTOS: { originGoodsId: string; realPrice: number }[] }>(
    paths.saveShareList,
  )
  const screen = await openPage('/pages/my/goods/bill-add', { id: 3 }, { signedIn: true })
  await vi.waitFor(() => expect(screen.findAll('[aria-label=删除商品]')).toHaveLength(45))
  await tapButton(screen, '保存')
  const [request] = await vi.waitFor(() => {
    const requests = saved()
    expect(requests).toHaveLength(1)
    return requests
  })
  expect(request!.shareListGoodsReqDTOS[29]).toMatchObject({
    originGoodsId: stored.originGoodsId,
    realPrice: stored.realPrice,
  })
})

test('updates a new list instead of creating a second one when the response to its first save was lost', async () => {
  sample.set({ lostAnswers: [paths.saveShareList], failures: { [paths.getMyShareListPage]: 500 } })
  useShareListStore().setPendingGoods(toShareListGoods(searchGoods({ platform: 'JD' })[0]!))
  const screen = await openPage('/pages/my/goods/bill-add', {}, { signedIn: true })
  await vi.waitFor(() => screen.get('[aria-label=封面1]').trigger('click'))
  const title = screen.get('[placeholder="请输入清单标题（必填）"]')
  await title.setValue('我的清单')
  await tapButton(screen, '立即创建')
  await waitForText(screen, '暂时无法确认是否成功')

  sample.set({ lostAnswers: [], failures: {} })
  await title.setValue('换了名字')
  // A second tap is ignored for a moment after the first one, so this taps until it works.
  await vi.waitFor(async () => {
    await buttonOf(screen, '立即创建')?.trigger('click')
    expect(nav.topRoute()).toBe('pages/my/goods/bill-edit')
  })
  const { data } = await getMyShareListPage({ currentPage: 1, pageSize: 20 })
  expect(data.resultList!.map(({ listTitle }) => listTitle)).toEqual([
    '换了名字',
    '宿舍好物清单',
    '给猫主子的',
    '全屋囤货一次买齐',
  ])
})

test('keeps the form when the user presses back while saving, and does not create a second list when they save again', async () => {
  useShareListStore().setPendingGoods(toShareListGoods(searchGoods({ platform: 'JD' })[0]!))
  const screen = await openPage('/pages/my/goods/bill-add', {}, { signedIn: true })
  await vi.waitFor(() => screen.get('[aria-label=封面1]').trigger('click'))
  const title = screen.get('[placeholder="请输入清单标题（必填）"]')
  await title.setValue('我的清单')
  sample.set({ delay: 700 })
  await tapButton(screen, '立即创建')
  await vi.waitFor(() => expect(maskedLoading()).toBeDefined())
  await nav.userBack()
  expect([nav.topRoute(), maskedLoading()]).toEqual(['pages/my/goods/bill-add', undefined])

  sample.set({ delay: 0 })
  await title.setValue('换了名字')
  await vi.waitFor(async () => {
    await buttonOf(screen, '立即创建')?.trigger('click')
    expect(nav.topRoute()).toBe('pages/my/goods/bill-edit')
  }, 3000)
  const { data } = await getMyShareListPage({ currentPage: 1, pageSize: 20 })
  expect(data.resultList!.map(({ listTitle }) => listTitle)).toEqual([
    '换了名字',
    '宿舍好物清单',
    '给猫主子的',
    '全屋囤货一次买齐',
  ])
})

test('asks before leaving only if there are unsaved changes', async () => {
  const title = '[placeholder="请输入清单标题（必填）"]'
  const screen = await openPage('/pages/my/goods/bill-add', { id: 3 }, { signedIn: true })
  await vi.waitFor(() => screen.get(title))
  await tapButton(screen, '加载更多')
  await vi.waitFor(() => expect(screen.findAll('.share-goods')).toHaveLength(40))
  expect(await nav.userBack()).toBe('done')

  await nav.push('/pages/my/goods/bill-add', { id: 3 })
  await vi.waitFor(() => screen.get(title).setValue('换了名字'))
  const back = nav.userBack()
  await tapButton(screen, '继续编辑')
  expect(await back).toBe('refused')
})

test('shows the new version when the user opens a list again while it is still being saved', async () => {
  const title = '[placeholder="请输入清单标题（必填）"]'
  const saved = watchRequest(paths.saveShareList)
  const screen = await openPage('/pages/my/goods/bill-add', { id: 1 }, { signedIn: true })
  await vi.waitFor(() => screen.get(title).setValue('换了名字'))
  await tapButton(screen, '保存')
  sample.set({ delay: 500 })
  await vi.waitFor(() => expect(saved()).toHaveLength(1))
  await nav.userBack()
  sample.set({ delay: 0 })
  await nav.push('/pages/my/goods/bill-add', { id: 1 })
  await vi.waitFor(() =>
    expect(screen.findAll<HTMLInputElement>(title).map(({ element }) => element.value)).toEqual([
      '换了名字',
      '换了名字',
    ]),
  )
})

test('shows only the login page, and no toast, when the token has expired', async () => {
  const screen = await openPage('/pages/my/goods/bill-add', {}, { signedIn: true })
  sample.set({ tokenExpired: true })
  await screen.get('[placeholder="请粘贴商品口令/链接"]').setValue('口令')
  await tapButton(screen, '识别')
  await vi.waitFor(() => expect([nav.topRoute(), maskedLoading()]).toEqual(['pages/login/index', undefined]))
  expect(toastState.show).toBe(false)
})
