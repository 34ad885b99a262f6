import { expect, test, vi } from 'vitest'
import { paths } from '@/common/service/paths'
import { deleteShareList, type ShareListSaveRequest } from '@/common/service/shareLists'
import { nav } from '@/router'
import { useShareListStore } from '@/store/modules/shareList'
import { searchGoods } from '../../../../gateway/data/goods'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { tapButton } from '../../../../test/tapButton'
import { waitForText } from '../../../../test/waitForText'
import { watchRequest } from '../../../../test/watchRequest'

async function openLists() {
  const screen = await openPage('/pages/my/goods/index', {}, { signedIn: true })
  const tick = (title: string) => vi.waitFor(() => screen.get(`[aria-label=选择${title}]`).trigger('click'))
  return { screen, tick }
}

test('adds the pending goods to the ticked lists, and keeps them pending if one list fails', async () => {
  const [waiting] = searchGoods({ platform: 'JD' })
  const store = useShareListStore()
  store.setPendingFromMoment(waiting!)
  const saved = watchRequest<ShareListSaveRequest>(paths.saveShareList)
  const { screen, tick } = await openLists()

  await tapButton(screen, '加入清单')
  await waitForText(screen, '请选择清单')
  await tick('宿舍好物清单')
  await tick('给猫主子的')
  await deleteShareList({ shareListId: 2 })
  await tapButton(screen, '加入清单')
  await waitForText(screen, '加入失败')
  await waitForText(screen, '13件宝贝')
  const [request, ...others] = saved()
  expect(others).toEqual([])
  expect(request).toMatchObject({ shareListId: '1' })
  expect(request!.shareListGoodsReqDTOS).toHaveLength(13)
  expect(request!.shareListGoodsReqDTOS.at(-1)).toMatchObject({
    originGoodsId: waiting!.originGoodsId,
    title: waiting!.title,
  })
  expect(store.pendingGoods).toHaveLength(1)
  expect(screen.findAll('[aria-checked=true]')).toHaveLength(2)

  await tick('给猫主子的')
  await tapButton(screen, '加入清单')
  await waitForText(screen, '已加入清单')
  expect(saved()).toEqual([])
  expect(store.pendingGoods).toEqual([])
  expect(screen.text()).not.toContain('创建新清单')
})

test('finishes adding goods when the user goes back in the meantime, and updates the lists there', async () => {
  const screen = await openPage('/pages/my/goods/share', {}, { signedIn: true })
  await waitForText(screen, '12件宝贝')
  useShareListStore().setPendingFromMoment(searchGoods({ platform: 'JD' })[0]!)
  await nav.push('/pages/my/goods/index')
  await vi.waitFor(() => screen.get('[aria-label=选择宿舍好物清单]').trigger('click'))
  const saved = watchRequest(paths.saveShareList)
  sample.set({ delay: 300 })
  await tapButton(screen, '加入清单')
  await vi.waitFor(() => expect(saved()).toHaveLength(1))
  sample.set({ delay: 0 })
  await nav.userBack()
  expect(nav.topRoute()).toBe('pages/my/goods/share')
  await waitForText(screen, '13件宝贝')
})

test('deletes a list after the user has confirmed it, even if the response is lost', async () => {
  sample.set({ lostAnswers: [paths.deleteShareList] })
  const { screen } = await openLists()
  await waitForText(screen, '宿舍好物清单')
  await screen.get('[aria-label=删除清单]').trigger('click')
  await waitForText(screen, '确定要删除该清单吗？')
  await tapButton(screen, '确认')
  await waitForText(screen, '删除成功')
  expect(screen.text()).not.toContain('宿舍好物清单')
})
