import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { nav } from '@/router'
import { registerPopup } from '@/router/registerPopup'
import { useAppStore } from '@/store/modules/app'
import NavPopup from './nav-popup.vue'

it.each([
  [false, ['首页', '搜索', '足迹', '收藏', '粉丝', '订单', '消息', '设置']],
  [true, ['首页', '搜索', '足迹', '收藏', '订单', '消息', '设置']],
])('lists the shortcuts when `myFlag` is %s', async (myFlag, names) => {
  useAppStore().emergencyFlags.myFlag = myFlag
  const sheet = mount(NavPopup, { global: { plugins: [registerPopup] } })
  sheet.vm.open()
  await vi.waitFor(() => expect(sheet.findAll('button').map((button) => button.text())).toEqual(names))

  const push = vi.spyOn(nav, 'push').mockResolvedValue('done')
  await sheet.findAll('button')[2]!.trigger('click')
  expect(push.mock.lastCall?.[0]).toBe('/pages/login/index')
})
