import { expect, test, vi } from 'vitest'
import { newModule } from '@/common/midPage/modules'
import * as convertLink from '@/common/service/convertLink'
import { nav } from '@/router'
import { maskedLoading } from '@/router/loading'
import { useMidPageStore } from '@/store/modules/midPage'
import { useUserStore } from '@/store/modules/user'
import { searchGoods } from '../../../gateway/data/goods'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { tapButton } from '../../../test/tapButton'
import { waitForText } from '../../../test/waitForText'

async function openEditor(query: { templateId: number }) {
  const screen = await openPage('/pages/mid-page/editor', query, { signedIn: true })
  const kinds = () => useMidPageStore().modules.map(({ id }) => id)
  await vi.waitFor(() => expect(screen.findAll('.block').length).toBeGreaterThan(0))
  return { screen, kinds }
}
const linkTo = (platform: 'JD' | 'TAOBAO', place = 0) =>
  `http://localhost:3000${searchGoods({ platform })[place]!.goodsUrl}`

test('adds several goods with one venue, and keeps the pasted lines if an authorisation is missing', async () => {
  sample.set({ refusedPlatforms: ['JD'] })
  const { screen, kinds } = await openEditor({ templateId: 1 })
  const before = kinds()
  await tapButton(screen, '商品与会场')
  const box = await vi.waitFor(() => screen.get<HTMLTextAreaElement>('.batch-add-popup textarea'))
  const lines = [linkTo('TAOBAO'), '今天吃什么', linkTo('JD')].join('\n')
  await box.setValue(lines)
  await tapButton(screen, '确定')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/full-screen/auth'))
  await nav.back()
  expect(box.element.value).toBe(lines)
  expect(kinds()).toEqual(before)

  sample.set({ refusedPlatforms: [] })
  await useUserStore().getUserInfo()
  await tapButton(screen, '确定')
  await waitForText(screen, '成功识别2个，失败1个')
  expect(kinds()).toEqual([...before, 'goods_text', 'goods_button', 'venue', 'goods_text', 'goods_button'])
  expect(useMidPageStore().modules.at(-1)!.data.template_button_copy_content).toMatch(/^!.+!$/)
  await tapButton(screen, '撤销')
  expect(kinds()).toEqual(before)
})

test('keeps the pasted lines whose requests have failed, so that the user can try again', async () => {
  const { screen, kinds } = await openEditor({ templateId: 1 })
  const before = kinds().length
  await tapButton(screen, '商品与会场')
  const box = await vi.waitFor(() => screen.get<HTMLTextAreaElement>('.batch-add-popup textarea'))
  await box.setValue([linkTo('TAOBAO'), linkTo('JD'), '今天吃什么'].join('\n'))
  vi.spyOn(convertLink, 'createConversionLink').mockRejectedValueOnce({ errMsg: 'request:fail' })
  await tapButton(screen, '确定')
  await waitForText(screen, '成功识别1个，失败2个')
  expect([box.element.value, kinds().length]).toEqual([linkTo('TAOBAO'), before + 3])
  await tapButton(screen, '确定')
  await vi.waitFor(() => expect(kinds().length).toBe(before + 5))
  expect([box.element.value, screen.find('.batch-add-popup').isVisible()]).toEqual(['', false])
})

test('opens the login page after the first line when the token has expired', async () => {
  const { screen } = await openEditor({ templateId: 1 })
  await tapButton(screen, '商品与会场')
  const box = await vi.waitFor(() => screen.get<HTMLTextAreaElement>('.batch-add-popup textarea'))
  const lines = [linkTo('TAOBAO'), linkTo('JD'), linkTo('TAOBAO', 1)].join('\n')
  await box.setValue(lines)
  sample.set({ tokenExpired: true })
  const recognise = vi.spyOn(convertLink, 'createConversionLink').mockClear()
  await tapButton(screen, '确定')
  await vi.waitFor(() => expect([nav.topRoute(), maskedLoading()]).toEqual(['pages/login/index', undefined]))
  expect([recognise.mock.calls.length, box.element.value]).toEqual([1, lines])
})

test("starts with an imported module instead of the template's, and changes it with its form", async () => {
  const store = useMidPageStore()
  store.setPendingImportModules([newModule('goods_title', { template_title: '旧标题' })])
  const { screen } = await openEditor({ templateId: 1 })
  expect(store.modules).toHaveLength(1)
  await screen.get('.block').trigger('click')
  await screen.get('.block').trigger('click')
  await waitForText(screen, '设置标题')
  await screen.get('[placeholder=请输入标题]').setValue('新标题')
  await tapButton(screen, '完成')
  await vi.waitFor(() => expect(screen.get('.block').text()).toBe('新标题'))
  await tapButton(screen, '撤销')
  expect(screen.get('.block').text()).toBe('旧标题')
})

test('adds a venue once the user has authorised its platform, unless they edit something else first', async () => {
  sample.set({ refusedPlatforms: ['TAOBAO'] })
  const { screen, kinds } = await openEditor({ templateId: 1 })
  const store = useMidPageStore()
  store.venues = store.venues.filter(({ name }) => name === '超级红包')
  const before = kinds()
  async function addVenue() {
    await tapButton(screen, '会场')
    await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/full-screen/auth'))
    await nav.back()
    expect(kinds()).toEqual(before)
  }
  await addVenue()
  await screen.get('.block').trigger('click')
  await screen.get('[aria-label=删除模块]').trigger('click')
  before.shift()
  sample.set({ refusedPlatforms: [] })
  await useUserStore().getUserInfo()
  expect(kinds()).toEqual(before)

  sample.set({ refusedPlatforms: ['TAOBAO'] })
  await useUserStore().getUserInfo()
  await addVenue()
  sample.set({ refusedPlatforms: [] })
  await useUserStore().getUserInfo()
  await vi.waitFor(() => expect(kinds()).toEqual([...before, 'venue']))
  expect(store.modules.at(-1)!.data).toMatchObject({ venueConverted: true, allianceType: 'TAOBAO' })
})

test('keeps the page and its history while another landing page is open above the editor', async () => {
  const { screen, kinds } = await openEditor({ templateId: 1 })
  const before = kinds()
  await tapButton(screen, '分割线')
  await vi.waitFor(() => expect(kinds().length).toBe(before.length + 1))
  const own = kinds()
  const store = useMidPageStore()
  await nav.push('/pages/mid-page/editor', { templateId: 2 })
  await vi.waitFor(() => expect(store.templateId).toBe(2))
  store.prepareSavedPreview(1)
  await nav.push('/pages/mid-page/preview')
  await vi.waitFor(() => expect(store.pageId).toBe(1))
  await nav.back()
  expect([store.templateId, store.pageId]).toEqual([2, null])
  await nav.back()
  expect([store.templateId, kinds()]).toEqual([1, own])
  await tapButton(screen, '撤销')
  expect(kinds()).toEqual(before)
})
