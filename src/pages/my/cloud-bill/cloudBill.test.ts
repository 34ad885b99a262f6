import { expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { favourSourceGroup } from '@/common/service/sourceGroups'
import { nav } from '@/router'
import { toastState } from '@/router/toast'
import { useCloudBillStore } from '@/store/modules/cloudBill'
import { useMidPageStore } from '@/store/modules/midPage'
import { sentByWechat } from '../../../../gateway/data/cloudBilling'
import { messagesOf } from '../../../../gateway/data/groupMessages'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { tapButton } from '../../../../test/tapButton'
import { waitForText } from '../../../../test/waitForText'

/** Opens a group that gets no new messages, and selects the newest message of each given type. */
async function openGroup(types: number[]) {
  const screen = await openPage(
    '/pages/my/cloud-bill/wx-group',
    { roomId: 3, roomType: 3, sourceMaterial: 1 },
    { signedIn: true },
  )
  await vi.waitFor(() => expect(screen.findAll('article').length).toBeGreaterThan(5))
  const messages = messagesOf(3).slice(0, 10)
  const marks = screen.findAll('[role=checkbox]')
  const chosen = types.map((type) => messages.findIndex(({ msgType }) => msgType === type))
  for (const index of chosen) await marks[marks.length - 1 - index]!.trigger('click')
  return { screen, chosen: chosen.map((index) => messages[index]!) }
}

test('sends the selected messages to a group, except notes', async () => {
  const { screen, chosen } = await openGroup([5, 1, 0])
  expect(screen.text()).toContain('已选3条')
  await tapButton(screen, '一键发群')
  await vi.waitFor(() => expect(screen.find('[role=radio]').exists()).toBe(true))
  await screen.get('[role=radio]').trigger('click')
  await tapButton(screen, '确认')
  await waitForText(screen, '已选0条')
  const sent = sentByWechat().at(-1)!.content
  expect(sent).toHaveLength(2)
  expect(sent).toContainEqual(expect.objectContaining({ messageType: 1, msgId: chosen[1]!.msgId }))
})

test('keeps messages selected and reports no failure when the response to posting a moment is lost', async () => {
  const { screen } = await openGroup([0])
  sample.set({ lostAnswers: ['/api/vov/vovGroupMaterial/createBatchCircle'] })
  await tapButton(screen, '一键发圈')
  await vi.waitFor(() => expect(toastState.text).toContain('可能已经发送'))
  expect(screen.text()).toContain('已选1条')
})

test.each([
  ['1', ['goods_image', 'goods_text', 'goods_button']],
  ['2', ['chat_image', 'chat_text']],
])('converts the selected messages to modules of template %s', async (templateId, kinds) => {
  sample.set({ parameters: { 'mid.page.cloud.bill.template.id': templateId } })
  const { screen } = await openGroup([1, 0, 4])
  await tapButton(screen, '中间页')
  const store = useMidPageStore()
  await vi.waitFor(() => expect(store.modules.map(({ id }) => id).sort()).toEqual([...kinds].sort()))
  const { modules } = store
  expect(new Set(modules.map(({ uid }) => uid)).size).toBe(kinds.length)
  expect(JSON.stringify(modules)).not.toContain('<br>')
  // The newest picture or video is a video. Its module shows a picture of it.
  expect(JSON.stringify(modules)).toMatch(/\.webm\?x-oss-process=video/)
})

test('shows an error when the template for a landing page fails to load', async () => {
  const { screen } = await openGroup([0])
  sample.set({ failures: { '/api/lzv/common/lzParam/getByKey': { status: 500 } } })
  await tapButton(screen, '中间页')
  await vi.waitFor(() => expect(toastState).toMatchObject({ show: true, text: '网络错误,请求超时' }))
})

test('shows all groups when their types fail to load', async () => {
  sample.set({ failures: { '/api/vov/sourceGroup/getAllPurchaseChartRoomEnum': 500 } })
  const screen = await openPage('/pages/my/cloud-bill/index', {}, { signedIn: true })
  await waitForText(screen, '综合好价精选')
  expect(screen.text()).toContain('全部')
})

test('keeps a favourite that was added in the list, even if the page of the group has stored an older state', async () => {
  const screen = await openPage('/pages/my/cloud-bill/index', {}, { signedIn: true })
  const second = () => screen.findAll('article [aria-pressed]')[1]!
  await vi.waitFor(() => expect(second().text()).toBe('+ 收藏'))
  const openAnotherPageAndReturn = async () => {
    await nav.push('/pages/my/cloud-bill/search')
    await nav.back()
  }
  // The page of the group leaves this in the store.
  useCloudBillStore().setGroupInfo({ id: 2, sourceMaterial: 1, isCollect: false })
  await openAnotherPageAndReturn()
  await second().trigger('click')
  await vi.waitFor(() => expect(second().text()).toBe('已收藏'))
  await openAnotherPageAndReturn()
  expect(second().text()).toBe('已收藏')
})

test('removes favourites that were removed on the pages of their groups, but not one that was added again there', async () => {
  const screen = await openPage('/pages/my/cloud-bill/index', {}, { signedIn: true })
  await vi.waitFor(() => expect(screen.findAll('article')).not.toHaveLength(0))
  for (const id of [2, 3]) await favourSourceGroup({ id, sourceMaterial: 1 }, true)
  await tapButton(screen, '收藏群')
  await vi.waitFor(() => expect(screen.findAll('article')).toHaveLength(3))
  await nav.push('/pages/my/cloud-bill/search')
  for (const [id, isCollect] of [
    [1, false],
    [2, false],
    [3, false],
    [3, true],
  ] as const) {
    useCloudBillStore().setGroupInfo({ id, sourceMaterial: 1, isCollect })
    await nextTick()
  }
  await nav.back()
  await vi.waitFor(() => expect(screen.findAll('article')).toHaveLength(1))
  expect(screen.text()).toContain('母婴专场')
})
