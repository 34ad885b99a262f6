import { expect, test, vi } from 'vitest'
import { paths } from '@/common/service/paths'
import { deleteShareList, type ShareListSaveRequest } from '@/common/service/shareLists'
import { nav } from '@/router'
import { useShareListStore } from '@/store/modules/shareList'
import { searchGoods } from '../../../../gateway/data/goods'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { tapButton } from '../../../../test/tapButton'
import { watchRequest } from '../../../../test/watchRequest'

async function openLists() {
  const screen = await openPage('/pages/my/goods/index', {}, { signedIn: true })
  const tap = (text: string) => tapButton(screen, text)
  const tick = (title: string) => vi.waitFor(() => screen.get(`[aria-label=选择${title}]`).trigger('click'))
  return { screen, tap, tick, isTold: (text: string) => vi.waitFor(() => expect(screen.text()).toContain(text)) }
}

test('puts goods that waited into the ticked lists; where one fails, they go on waiting', async () => {
  const [waiting] = searchGoods({ platform: 'JD' })
  const store = useShareListStore()
  store.setPendingFromMoment(waiting!)
  const saved = watchRequest<ShareListSaveRequest>(paths.saveShareList)
  const { screen, tap, tick, isTold } = await openLists()

  await tap('加入清单')
  await isTold('请选择清单')
  await tick('宿舍好物清单')
  await tick('给猫主子的')
  await deleteShareList({ shareListId: 2 })
  await tap('加入清单')
  await isTold('加入失败')
  const [request, ...others] = saved()
  expect(others).toEqual([])
  expect(request).toMatchObject({ shareListId: '1' })
  expect(request!.shareListGoodsReqDTOS).toHaveLength(13)
  expect(request!.shareListGoodsReqDTOS.at(-1)).toMatchObject({ originGoodsId: waiting!.originGoodsId, title: waiting!.title })
  expect(store.pendingGoods).toHaveLength(1)
  expect(screen.findAll('[aria-checked=true]')).toHaveLength(2)

  await tick('给猫主子的')
  await tap('加入清单')
  await isTold('已加入清单')
  expect(saved()).toEqual([])
  expect(store.pendingGoods).toEqual([])
  expect(screen.text()).not.toContain('创建新清单')
})

test('who goes back while goods are being added sees them in his lists all the same', async () => {
  const screen = await openPage('/pages/my/goods/share', {}, { signedIn: true })
  await vi.waitFor(() => expect(screen.text()).toContain('12件宝贝'))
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
  await vi.waitFor(() => expect(screen.text()).toContain('13件宝贝'))
})

test('a list is deleted once the user has confirmed it, though the answer gets lost', async () => {
  sample.set({ lostAnswers: [paths.deleteShareList] })
  const { screen, tap, isTold } = await openLists()
  await isTold('宿舍好物清单')
  await screen.get('[aria-label=删除清单]').trigger('click')
  await isTold('确定要删除该清单吗？')
  await tap('确认')
  await isTold('删除成功')
  expect(screen.text()).not.toContain('宿舍好物清单')
})
