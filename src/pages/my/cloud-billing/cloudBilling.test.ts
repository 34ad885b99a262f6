import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { postOnce } from '@/common/materials'
import { nav } from '@/router'
import { questions } from '@/router/dialog'
import { maskedLoading } from '@/router/loading'
import { toastState } from '@/router/toast'
import { openPayOrder } from '../../../../gateway/data/payOrders'
import { sample } from '../../../../gateway/state'
import { openPage, signIn } from '../../../../test/openPage'
import { watchRequest } from '../../../../test/watchRequest'
import { addKeywordManage, changeKeywords, hasKeywordRule } from './bill-funcs/keyword/replySettings'
import { changeLabels } from './bill-funcs/moments/momentSettings'
import * as devices from './device/deviceRequests'
import { saveChange, useDeviceSettings } from './deviceSettings'

type Screen = Awaited<ReturnType<typeof openPage>>
const buttonOf = (screen: Screen, text: string) => screen.findAll('button').find((button) => button.text().startsWith(text))
/** Taps the first button that begins with this text, once it is there. */
const press = (screen: Screen, text: string) => vi.waitFor(() => buttonOf(screen, text)!.trigger('click'))

test('without an answer nobody is offered a device, who may have one', async () => {
  sample.set({ failures: { '/api/vov/login/getBillIssueUserBaseInfo': 500 } })
  const screen = await openPage('/pages/my/cloud-billing/index', {}, { signedIn: true })
  await vi.waitFor(() => expect(screen.text()).toContain('加载失败'))
  expect(screen.find('[alt=开通]').exists()).toBe(false)
  sample.set({ failures: {} })
  await press(screen, '重新加载')
  await vi.waitFor(() => expect(screen.text()).toContain('宝妈省钱群'))
  expect(screen.find('[alt=续费]').exists()).toBe(true)
})

test('one tap brings all that hasn’t come, not only the groups', async () => {
  const paths = ['orderGroupConfig/getChartRoomList2', 'sourceGroupRelation/getOldNewFlag'].map((path) => `/api/vov/${path}`)
  sample.set({ failures: Object.fromEntries([...paths, '/api/mktPukBanner/queryBannerRegions'].map((path) => [path, 500])) })
  const screen = await openPage('/pages/my/cloud-billing/index', {}, { signedIn: true })
  await vi.waitFor(() => expect(screen.text()).toContain('加载失败'))
  sample.set({ failures: {} })
  await press(screen, '重新加载')
  await vi.waitFor(() => expect(screen.text()).toContain('常用功能'))
  await vi.waitFor(() => expect(screen.text()).toContain('(2/ 30)'))
})

test('while another device becomes the current one nobody goes back to the former’s settings: those that were open show the new one’s', async () => {
  const screen = await openPage('/pages/my/cloud-billing/bill-funcs/shopping-guide/index', {}, { signedIn: true })
  const asked = watchRequest('/api/vov/cloudConfig/queryPersonalGuideEnabled')
  await nav.push('/pages/my/cloud-billing/index')
  await nav.push('/pages/my/cloud-billing/multi-account')
  await vi.waitFor(() => expect(screen.text()).toContain('栗子二号'))
  asked()
  sample.set({ delay: 700 })
  await screen.findAll('article').at(-1)!.trigger('click')
  await vi.waitFor(() => expect(maskedLoading()?.back).toBe('locked'))
  await nav.userBack()
  expect(nav.topRoute()).toBe('pages/my/cloud-billing/multi-account')
  sample.set({ delay: 0 })
  await vi.waitFor(() => expect(screen.get('.cloud-home').text()).toContain('栗子二号'))
  expect(asked()).toHaveLength(1)
})

test('what is being saved for one device never reaches the next: that becomes the current one afterwards', async () => {
  const screen = await openPage('/pages/my/cloud-billing/multi-account', {}, { signedIn: true })
  await vi.waitFor(() => expect(screen.text()).toContain('栗子二号'))
  const save = vi.fn(() => new Promise((done) => setTimeout(done, 500)))
  void saveChange(save)
  await vi.waitFor(() => expect(save).toHaveBeenCalled())
  maskedLoading()!.leave()
  const switched = vi.spyOn(devices, 'multiDeviceSwitch')
  await screen.findAll('article').at(-1)!.trigger('click')
  await vi.waitFor(() => expect(maskedLoading()?.title).toBe('切换中...'))
  expect(switched).not.toHaveBeenCalled()
  await save.mock.results[0]!.value
  await vi.waitFor(() => expect(switched).toHaveBeenCalledWith({ deviceId: 302 }))
})

test('what is still being posted goes out from its own device: another one can’t become the current one meanwhile', async () => {
  const screen = await openPage('/pages/my/cloud-billing/multi-account', {}, { signedIn: true })
  await vi.waitFor(() => expect(screen.text()).toContain('栗子二号'))
  const switched = watchRequest('/api/vov/multiDevice/switch')
  switched()
  let end = () => {}
  const posted = postOnce(
    () =>
      new Promise((done) => {
        end = done
      }),
  )
  await screen.findAll('article').at(-1)!.trigger('click')
  expect(toastState.text).toBe('上一条还在发送')
  await flushPromises()
  expect(switched()).toEqual([])
  end()
  await posted
})

test('a word that is still being taken away doesn’t come back with the next one', async () => {
  const screen = await openPage('/pages/my/cloud-billing/bill-funcs/moments/index', {}, { signedIn: true })
  const remove = await vi.waitFor(() => screen.get('[aria-label=删除代购]'))
  const saved = watchRequest('/api/vov/cloudConfig/updateVovWxSnsKeyword')
  sample.set({ delay: 700 })
  await remove.trigger('click')
  await vi.waitFor(() => expect(saved()).toHaveLength(1))
  await nav.userBack()
  await press(screen, '添加屏蔽词')
  await vi.waitFor(() => screen.get('textarea').setValue('内衣'))
  await press(screen, '保存设置')
  sample.set({ delay: 0 })
  await vi.waitFor(() => expect(saved()).toMatchObject([{ blockKeyword: '内衣' }]))
})

test.each([
  ['queryVovWxSns', () => changeLabels((chips) => chips)],
  ['queryKeywordList', () => changeKeywords(1, (chips) => chips)],
  ['queryKeywordManageList', () => hasKeywordRule({ roomIds: '1', keyword: '优惠', matchType: 0, replyType: 0, replyContent: '' })],
])('who has gone back from a change hears that it failed, also where that was at its first look: %s', async (path, change) => {
  signIn()
  toastState.text = ''
  sample.set({ delay: 100, failures: { [`/api/vov/cloudConfig/${path}`]: { code: 500, msg: '系统繁忙' } } })
  void saveChange(change)
  await new Promise((done) => setTimeout(done))
  maskedLoading()!.leave()
  await vi.waitFor(() => expect(toastState.text).toBe('系统繁忙'))
})

test('the settings of a page that was left aren’t asked for again: the next user would hear that it failed', async () => {
  const read = vi.fn(async () => 1)
  const page = effectScope()
  const settings = page.run(() => useDeviceSettings(read))!
  page.stop()
  await settings.reload()
  expect(read).not.toHaveBeenCalled()
})

test('a new keyword stays in a group that doesn’t show it yet, when another one is taken away there', async () => {
  const screen = await openPage('/pages/my/cloud-billing/bill-funcs/keyword/keyword-reply/index', {}, { signedIn: true })
  const remove = await vi.waitFor(() => screen.get('[aria-label=删除关键词2]'))
  await addKeywordManage({ roomIds: '49000@chatroom', keyword: '优惠', matchType: 0, replyType: 0, replyContent: '' })
  await remove.trigger('click')
  await vi.waitFor(() => expect(screen.find('[aria-label=删除关键词2]').exists()).toBe(false))
  expect(screen.find('[aria-label=删除优惠]').exists()).toBe(true)
})

test('a task whose saving got no answer leads to the list, not to a second one', async () => {
  const path = '/api/vov/orderGroupConfig/updateCustomChartRoom'
  const saved = watchRequest(path)
  const screen = await openPage('/pages/my/cloud-billing/add-customGroups', { groupId: 51 }, { signedIn: true })
  await vi.waitFor(() => expect(screen.text()).toContain('健身打卡群'))
  sample.set({ lostAnswers: [path] })
  await press(screen, '保存设置')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/my/cloud-billing/add-customGroup-edit'))
  const collector = { memberWxId: expect.any(String) }
  expect(saved()).toMatchObject([{ memberList: [collector, collector] }])
  expect(questions[0]?.content).toContain('可能已经保存')
})

test.each([
  ['is switched off', {}, '更新成功', [{ id: 51, enabled: 0 }]],
  ['stays as it is on the first day of its WeChat', { onlineTime: 3600 }, '发单前需满足微信在线24小时', []],
])('a task %s', async (_, cloudDevice, told, sent) => {
  sample.set({ cloudDevice })
  toastState.text = ''
  const turned = watchRequest('/api/vov/orderGroupConfig/updateCustomChartRoomEnabled')
  const screen = await openPage('/pages/my/cloud-billing/add-customGroup-edit', {}, { signedIn: true })
  await vi.waitFor(() => screen.get('[role=switch]').trigger('click'))
  await vi.waitFor(() => expect(toastState.text).toContain(told))
  expect(turned()).toEqual(sent)
})

test('a new keyword rule whose answer was lost isn’t made twice', async () => {
  const path = '/api/vov/cloudConfig/addKeywordManage'
  sample.set({ lostAnswers: [path] })
  const added = watchRequest(path)
  const screen = await openPage('/pages/my/cloud-billing/bill-funcs/keyword/keyword-reply/index', {}, { signedIn: true })
  await press(screen, '新建关键词')
  await vi.waitFor(() => screen.get('.van-cell--clickable').trigger('click'))
  await press(screen, '宝妈省钱群')
  await press(screen, '确认')
  await screen.get('[placeholder=输入关键词]').setValue('优惠')
  await press(screen, '保存设置')
  await vi.waitFor(() => expect(toastState.text).toContain('网络错误'))
  await vi.waitFor(async () => {
    await press(screen, '保存设置')
    expect(toastState.text).toBe('保存成功')
  })
  expect(added()).toHaveLength(1)
})

test.each([
  [[], '续费成功'],
  [['/api/lzv/payment/initiate'], '支付结果待确认'],
])(
  'a payment with the lost answers %j tells "%s" on the home page that is open, also where the purchase page is gone',
  async (lostAnswers, told) => {
    sample.set({ lostAnswers })
    const orderNo = openPayOrder('VOV', { amount: 1, msg: '云发单', target: 'cloud-billing', settle() {} })
    const screen = await openPage('/pages/my/cloud-billing/index', {}, { signedIn: true })
    await nav.push('/pages/my/cloud-billing/component/confirm-pay', { orderNo, actionText: '续费' })
    await vi.waitFor(() => screen.get('input[aria-label=验证码]').setValue('123456'))
    await screen.get('form').trigger('submit')
    await vi.waitFor(() => expect([toastState.text, questions.splice(0)[0]?.title]).toContain(told))
    expect(nav.pages().map(({ route }) => route)).toEqual(['pages/my/cloud-billing/index'])
  },
)

test('whether there is an answer group by now is asked once a show', async () => {
  sample.set({ answerGroup: false })
  const asked = watchRequest('/api/vov/qa/config/get')
  const screen = await openPage('/pages/my/cloud-billing/bill-funcs/aggregate-qa/index', {}, { signedIn: true })
  await vi.waitFor(() => expect(screen.text()).toContain('监控设置'))
  await nav.push('/pages/my/cloud-billing/bill-funcs/aggregate-qa/blacklist')
  asked()
  await nav.back()
  await vi.waitFor(() => expect(asked()).toHaveLength(1))
})

test('settings that never loaded can’t be saved over the stored ones', async () => {
  const path = '/api/vov/cloudConfig/queryPersonalGuideConfig'
  sample.set({ failures: { [path]: 500 } })
  const screen = await openPage('/pages/my/cloud-billing/bill-funcs/custom-config/index', {}, { signedIn: true })
  await vi.waitFor(() => expect(screen.text()).toContain('加载失败'))
  expect(screen.text()).not.toContain('保存设置')
})

test('after a refused binding the next one still goes to the group that he has chosen', async () => {
  const path = '/api/vov/orderGroupConfig/bindBillIssueChartRoom'
  const bound = watchRequest(path)
  sample.set({ failures: { [path]: 500 } })
  const screen = await openPage('/pages/my/cloud-billing/wechat-group', {}, { signedIn: true })
  await press(screen, '零食分享群')
  for (const source of ['综合好价精选', '家清日用']) {
    const card = await vi.waitFor(() => screen.findAll('article').find((each) => each.text().includes(source))!)
    await vi.waitFor(async () => {
      await card.findAll('button').at(-1)!.trigger('click')
      expect(screen.text()).toContain(`确认绑定 ${source}`)
    })
    await press(screen, '确定')
    await vi.waitFor(() => expect(bound()).toEqual([expect.objectContaining({ id: 3, bindSourceRoomName: source })]))
  }
})

test('collectors are chosen source by source, and those of the first stay chosen', async () => {
  const saved = watchRequest('/api/vov/sourceGroupRelation/saveCustomGroupRelation')
  const screen = await openPage('/pages/my/cloud-billing/add-customGroups-more', {}, { signedIn: true })
  const add = (what: string) => vi.waitFor(() => screen.get(`[aria-label=${what}]`).trigger('click'))
  const choose = async (...names: string[]) => {
    for (const name of names) await press(screen, name)
    await press(screen, '确认')
  }
  await add('选择源头群')
  await choose('宝妈省钱群', '同事拼单群')
  await add('选择采集人')
  await choose('宝妈省钱群')
  await press(screen, '橙子')
  await screen.get('[aria-label=返回].back').trigger('click')
  await choose('同事拼单群')
  await choose('豆豆妈')
  await add('选择发单群')
  await choose('零食分享群')
  await press(screen, '保存设置')
  const member = (name: string) => expect.objectContaining({ collectorWxNickName: name })
  await vi.waitFor(() =>
    expect(saved()).toMatchObject([
      {
        sourceRoomCollectorList: [
          { sourceRoomName: '宝妈省钱群', sourceRoomCollectorInfoList: [member('橙子')] },
          { sourceRoomName: '同事拼单群', sourceRoomCollectorInfoList: [member('豆豆妈')] },
        ],
      },
    ]),
  )
})
