import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { postOnce } from '@/common/materials'
import { nav } from '@/router'
import { questions } from '@/router/dialog'
import { maskedLoading } from '@/router/loading'
import { toastState } from '@/router/toast'
import { useUserStore } from '@/store/modules/user'
import { openPayOrder } from '../../../../gateway/data/payOrders'
import { sample } from '../../../../gateway/state'
import { openPage, signIn } from '../../../../test/openPage'
import { waitForText } from '../../../../test/waitForText'
import { watchRequest } from '../../../../test/watchRequest'
import { addKeywordManage, changeKeywords, hasKeywordRule } from './bill-funcs/keyword/replySettings'
import { changeLabels } from './bill-funcs/moments/momentSettings'
import * as devices from './device/deviceRequests'
import { saveChange, useDeviceSettings } from './deviceSettings'

type Screen = Awaited<ReturnType<typeof openPage>>
const buttonOf = (screen: Screen, text: string) =>
  screen.findAll('button').find((button) => button.text().startsWith(text))
/** Waits for a button whose text starts with `text`, and taps it. */
const press = (screen: Screen, text: string) => vi.waitFor(() => buttonOf(screen, text)!.trigger('click'))

test('does not offer to buy a device when loading it has failed, because the user may already have one', async () => {
  sample.set({ failures: { '/api/vov/login/getBillIssueUserBaseInfo': 500 } })
  const screen = await openPage('/pages/my/cloud-billing/index', {}, { signedIn: true })
  await waitForText(screen, '加载失败')
  expect(screen.find('[alt=开通]').exists()).toBe(false)
  sample.set({ failures: {} })
  await press(screen, '重新加载')
  await waitForText(screen, '宝妈省钱群')
  expect(screen.find('[alt=续费]').exists()).toBe(true)
})

test('loads everything that has failed after one tap on retry, not only the groups', async () => {
  const paths = ['orderGroupConfig/getChartRoomList2', 'sourceGroupRelation/getOldNewFlag'].map(
    (path) => `/api/vov/${path}`,
  )
  sample.set({
    failures: Object.fromEntries([...paths, '/api/mktPukBanner/queryBannerRegions'].map((path) => [path, 500])),
  })
  const screen = await openPage('/pages/my/cloud-billing/index', {}, { signedIn: true })
  await waitForText(screen, '加载失败')
  sample.set({ failures: {} })
  await press(screen, '重新加载')
  await waitForText(screen, '常用功能')
  await waitForText(screen, '(2/ 30)')
})

test('blocks the back press while the device is being switched, and then reloads settings pages that are still open', async () => {
  const screen = await openPage('/pages/my/cloud-billing/bill-funcs/shopping-guide/index', {}, { signedIn: true })
  const requests = watchRequest('/api/vov/cloudConfig/queryPersonalGuideEnabled')
  await nav.push('/pages/my/cloud-billing/index')
  await nav.push('/pages/my/cloud-billing/multi-account')
  await waitForText(screen, '栗子二号')
  requests()
  sample.set({ delay: 700 })
  await screen.findAll('article').at(-1)!.trigger('click')
  await vi.waitFor(() => expect(maskedLoading()?.back).toBe('locked'))
  await nav.userBack()
  expect(nav.topRoute()).toBe('pages/my/cloud-billing/multi-account')
  sample.set({ delay: 0 })
  await vi.waitFor(() => expect(screen.get('.cloud-home').text()).toContain('栗子二号'))
  expect(requests()).toHaveLength(1)
})

test('switches the device only after a pending change is saved, so that the change does not apply to the new device', async () => {
  const screen = await openPage('/pages/my/cloud-billing/multi-account', {}, { signedIn: true })
  await waitForText(screen, '栗子二号')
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

test('refuses to switch the device while a post is still being sent', async () => {
  const screen = await openPage('/pages/my/cloud-billing/multi-account', {}, { signedIn: true })
  await waitForText(screen, '栗子二号')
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

test('does not restore a keyword that is still being removed when another one is added', async () => {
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
  [
    'queryKeywordManageList',
    () => hasKeywordRule({ roomIds: '1', keyword: '优惠', matchType: 0, replyType: 0, replyContent: '' }),
  ],
])(
  'shows the error of a failed change after the user has gone back, even if the change failed while loading %s',
  async (path, change) => {
    signIn()
    toastState.text = ''
    sample.set({ delay: 100, failures: { [`/api/vov/cloudConfig/${path}`]: { code: 500, msg: '系统繁忙' } } })
    void saveChange(change)
    await new Promise((done) => setTimeout(done))
    maskedLoading()!.leave()
    await vi.waitFor(() => expect(toastState.text).toBe('系统繁忙'))
  },
)

test('does not reload the settings of a closed page, because the next user could see the error', async () => {
  const read = vi.fn(async () => 1)
  const page = effectScope()
  const settings = page.run(() => useDeviceSettings(read))!
  page.stop()
  await settings.reload()
  expect(read).not.toHaveBeenCalled()
})

test('keeps a new keyword that the page does not show yet when another keyword of the group is removed', async () => {
  const screen = await openPage(
    '/pages/my/cloud-billing/bill-funcs/keyword/keyword-reply/index',
    {},
    { signedIn: true },
  )
  const remove = await vi.waitFor(() => screen.get('[aria-label=删除关键词2]'))
  await addKeywordManage({ roomIds: '49000@chatroom', keyword: '优惠', matchType: 0, replyType: 0, replyContent: '' })
  await remove.trigger('click')
  await vi.waitFor(() => expect(screen.find('[aria-label=删除关键词2]').exists()).toBe(false))
  expect(screen.find('[aria-label=删除优惠]').exists()).toBe(true)
})

test('opens the task list when the response to saving a task is lost, because the task may already be saved', async () => {
  const path = '/api/vov/orderGroupConfig/updateCustomChartRoom'
  const saved = watchRequest(path)
  const screen = await openPage('/pages/my/cloud-billing/add-customGroups', { groupId: 51 }, { signedIn: true })
  await waitForText(screen, '健身打卡群')
  sample.set({ lostAnswers: [path] })
  await press(screen, '保存设置')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/my/cloud-billing/add-customGroup-edit'))
  const collector = { memberWxId: expect.any(String) }
  expect(saved()).toMatchObject([{ memberList: [collector, collector] }])
  expect(questions[0]?.content).toContain('可能已经保存')
})

test.each([
  ['can be disabled', {}, '更新成功', [{ id: 51, enabled: 0 }]],
  [
    'cannot be disabled before its WeChat has been online for a day',
    { onlineTime: 3600 },
    '发单前需满足微信在线24小时',
    [],
  ],
])('a task %s', async (_, cloudDevice, toastText, sent) => {
  sample.set({ cloudDevice })
  toastState.text = ''
  const turned = watchRequest('/api/vov/orderGroupConfig/updateCustomChartRoomEnabled')
  const screen = await openPage('/pages/my/cloud-billing/add-customGroup-edit', {}, { signedIn: true })
  await vi.waitFor(() => screen.get('[role=switch]').trigger('click'))
  await vi.waitFor(() => expect(toastState.text).toContain(toastText))
  expect(turned()).toEqual(sent)
})

test('does not create a keyword rule twice when the response to the first request was lost', async () => {
  const path = '/api/vov/cloudConfig/addKeywordManage'
  sample.set({ lostAnswers: [path] })
  const added = watchRequest(path)
  const screen = await openPage(
    '/pages/my/cloud-billing/bill-funcs/keyword/keyword-reply/index',
    {},
    { signedIn: true },
  )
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
  'with the lost responses %j, a payment returns to the open home page and shows "%s", even if the purchase page was closed',
  async (lostAnswers, message) => {
    sample.set({ lostAnswers })
    const orderNo = openPayOrder('VOV', { amount: 1, msg: '云发单', target: 'cloud-billing', settle() {} })
    const screen = await openPage('/pages/my/cloud-billing/index', {}, { signedIn: true })
    await nav.push('/pages/my/cloud-billing/component/confirm-pay', { orderNo, actionText: '续费' })
    await vi.waitFor(() => screen.get('input[aria-label=验证码]').setValue('123456'))
    await screen.get('form').trigger('submit')
    await vi.waitFor(() => expect([toastState.text, questions.splice(0)[0]?.title]).toContain(message))
    expect(nav.pages().map(({ route }) => route)).toEqual(['pages/my/cloud-billing/index'])
  },
)

test('requests the answer group once each time the page is shown', async () => {
  sample.set({ answerGroup: false })
  const requests = watchRequest('/api/vov/qa/config/get')
  const screen = await openPage('/pages/my/cloud-billing/bill-funcs/aggregate-qa/index', {}, { signedIn: true })
  await waitForText(screen, '监控设置')
  await nav.push('/pages/my/cloud-billing/bill-funcs/aggregate-qa/blacklist')
  requests()
  await nav.back()
  await vi.waitFor(() => expect(requests()).toHaveLength(1))
})

test('does not offer to save settings that have failed to load, because they would overwrite the stored ones', async () => {
  const path = '/api/vov/cloudConfig/queryPersonalGuideConfig'
  sample.set({ failures: { [path]: 500 } })
  const screen = await openPage('/pages/my/cloud-billing/bill-funcs/custom-config/index', {}, { signedIn: true })
  await waitForText(screen, '加载失败')
  expect(screen.text()).not.toContain('保存设置')
})

test('keeps the group selected after a failed binding, so that the next binding applies to it', async () => {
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

test('keeps the collectors of one source group selected while the user selects those of the next', async () => {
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

test('keeps the login page closed once a user whose session has expired has closed it', async () => {
  const screen = await openPage('/pages/my/cloud-billing/add-customGroup-edit', {}, { signedIn: true })
  await vi.waitFor(() => screen.get('[role=switch]'))
  const requests = watchRequest('/api/vov/orderGroupConfig/queryCustomChartRoomList')
  await useUserStore().logOut()
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/login/index'))
  await nav.back()
  await flushPromises()
  expect(requests()).toEqual([])
})
