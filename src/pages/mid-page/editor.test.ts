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

async function openEditor(query: { templateId: number }) {
  const screen = await openPage('/pages/mid-page/editor', query, { signedIn: true })
  const tap = (text: string) => tapButton(screen, text)
  const press = (label: string) => vi.waitFor(() => screen.findAll(`[aria-label=${label}]`).at(-1)!.trigger('click'))
  const waitForMessage = (text: string) => vi.waitFor(() => expect(screen.text()).toContain(text))
  const kinds = () => useMidPageStore().modules.map(({ id }) => id)
  await vi.waitFor(() => expect(screen.findAll('.block').length).toBeGreaterThan(0))
  return { screen, tap, press, waitForMessage, kinds }
}
const linkTo = (platform: 'JD' | 'TAOBAO', place = 0) => `http://localhost:3000${searchGoods({ platform })[place]!.goodsUrl}`

test('adds several goods with one venue, and keeps the pasted lines if an authorisation is missing', async () => {
  sample.set({ refusedPlatforms: ['JD'] })
  const { screen, tap, press, waitForMessage, kinds } = await openEditor({ templateId: 1 })
  const before = kinds()
  await tap('商品与会场')
  const box = await vi.waitFor(() => screen.get<HTMLTextAreaElement>('.batch-add-popup textarea'))
  const lines = [linkTo('TAOBAO'), '今天吃什么', linkTo('JD')].join('\n')
  await box.setValue(lines)
  await tap('确定')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/full-screen/auth'))
  await nav.back()
  expect(box.element.value).toBe(lines)
  expect(kinds()).toEqual(before)

  sample.set({ refusedPlatforms: [] })
  await useUserStore().getUserInfo()
  await tap('确定')
  await waitForMessage('成功识别2个，失败1个')
  expect(kinds()).toEqual([...before, 'goods_text', 'goods_button', 'venue', 'goods_text', 'goods_button'])
  expect(useMidPageStore().modules.at(-1)!.data.template_button_copy_content).toMatch(/^!.+!$/)
  await press('撤销')
  expect(kinds()).toEqual(before)
})

test('keeps the pasted lines whose requests have failed, so that the user can try again', async () => {
  const { screen, tap, waitForMessage, kinds } = await openEditor({ templateId: 1 })
  const before = kinds().length
  await tap('商品与会场')
  const box = await vi.waitFor(() => screen.get<HTMLTextAreaElement>('.batch-add-popup textarea'))
  await box.setValue([linkTo('TAOBAO'), linkTo('JD'), '今天吃什么'].join('\n'))
  vi.spyOn(convertLink, 'createConversionLink').mockRejectedValueOnce({ errMsg: 'request:fail' })
  await tap('确定')
  await waitForMessage('成功识别1个，失败2个')
  expect([box.element.value, kinds().length]).toEqual([linkTo('TAOBAO'), before + 3])
  await tap('确定')
  await vi.waitFor(() => expect(kinds().length).toBe(before + 5))
  expect([box.element.value, screen.find('.batch-add-popup').isVisible()]).toEqual(['', false])
})

test('opens the login page after the first line when the token has expired', async () => {
  const { screen, tap } = await openEditor({ templateId: 1 })
  await tap('商品与会场')
  const box = await vi.waitFor(() => screen.get<HTMLTextAreaElement>('.batch-add-popup textarea'))
  const lines = [linkTo('TAOBAO'), linkTo('JD'), linkTo('TAOBAO', 1)].join('\n')
  await box.setValue(lines)
  sample.set({ tokenExpired: true })
  const recognise = vi.spyOn(convertLink, 'createConversionLink').mockClear()
  await tap('确定')
  await vi.waitFor(() => expect([nav.topRoute(), maskedLoading()]).toEqual(['pages/login/index', undefined]))
  expect([recognise.mock.calls.length, box.element.value]).toEqual([1, lines])
})

test("starts with an imported module instead of the template's, and changes it with its form", async () => {
  const store = useMidPageStore()
  store.setPendingImportModules([newModule('goods_title', { template_title: '旧标题' })])
  const { screen, press, waitForMessage } = await openEditor({ templateId: 1 })
  expect(store.modules).toHaveLength(1)
  await screen.get('.block').trigger('click')
  await screen.get('.block').trigger('click')
  await waitForMessage('设置标题')
  await screen.get('[placeholder=请输入标题]').setValue('新标题')
  await press('完成')
  await vi.waitFor(() => expect(screen.get('.block').text()).toBe('新标题'))
  await press('撤销')
  expect(screen.get('.block').text()).toBe('旧标题')
})

test('adds a venue once the user has authorised its platform, unless they edit something else first', async () => {
  sample.set({ refusedPlatforms: ['TAOBAO'] })
  const { screen, tap, kinds } = await openEditor({ templateId: 1 })
  const store = useMidPageStore()
  store.venues = store.venues.filter(({ name }) => name === '超级红包')
  const before = kinds()
  async function addVenue() {
    await tap('会场')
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
  const { tap, press, kinds } = await openEditor({ templateId: 1 })
  const before = kinds()
  await tap('分割线')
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
  await press('撤销')
  expect(kinds()).toEqual(before)
})
