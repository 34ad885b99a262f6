import { beforeEach, expect, it, vi } from 'vitest'
import { connectSession } from '@/app/session'
import type { AllianceType } from '@/base/platforms'
import { settings } from '@/base/settings'
import { handedOver, resetStandIns, setStandIns, standIns } from '@/platform/standIns'
import { nav } from '@/router'
import { useUserStore } from '@/store/modules/user'
import { signIn } from '../../../../test/openPage'
import { watchRequest } from '../../../../test/watchRequest'
import { copyActivity, enterActivity } from './activityPanel'

const push = vi.spyOn(nav, 'push')
const conversions = () => watchRequest('/api/convertLink/platformLinkConversion')

beforeEach(() => {
  resetStandIns()
  push.mockReset().mockResolvedValue('done')
  connectSession()
  signIn()
})

const activity = (allianceType: AllianceType) => ({
  allianceType,
  title: '会场',
  activityUrl: 'by-url',
  originId: 'by-id',
})
const link = (page: string) => `${location.origin}/sample/shop/${page}?u=LZ8001`

it('opens an activity in its platform’s app, or in its mini program if the app is not installed', async () => {
  await enterActivity(activity('TAOBAO'))
  await vi.waitFor(() =>
    expect(handedOver).toEqual([`taobao://open?url=${encodeURIComponent(`${link('TAOBAO/by-id')}&click=1`)}`]),
  )
  resetStandIns()
  setStandIns({ missingApps: ['snssdk1128'] })
  await enterActivity(activity('DOUYIN'))
  await vi.waitFor(() =>
    expect(handedOver).toEqual([expect.stringContaining('weixin://mini-program?id=gh_douyin_sample')]),
  )
})

it('copies the link of an activity, or its command for Douyin', async () => {
  await copyActivity({ ...activity('SUNING'), description: '满减' })
  expect(standIns.clipboard).toBe(`会场\n满减\n--------------\n🔗${link('SUNING/by-url')}\n👆戳上方链接立即抢购>`)
  await copyActivity({ ...activity('DOUYIN'), description: '' })
  expect(standIns.clipboard).toMatch(/^8会场\n-{14}\n3\.07 \w+:\/ 复制打开抖音\n戳上方链接立即抢购>$/)
})

it('opens and shares the duty-free shop’s pages without converting their links', async () => {
  const converted = conversions()
  const shortened = watchRequest<{ url: string }>('/api/roz/tbk/genShortUrl')
  const shop = { ...activity('TXYX'), activityUrl: '/pages/sale?id=1' }
  await enterActivity(shop)
  expect(push).toHaveBeenCalledWith('/pages/webview/index', {
    url: `${settings.activityH5Url}/#/pages/sale?id=1`,
    title: '中免日上',
  })
  await copyActivity(shop)
  expect(standIns.clipboard).toMatch(/^🔗\S+\/sample\/s\/\d+\n👆戳上方链接立即抢购>$/)
  expect(shortened()).toEqual([{ url: expect.stringMatching(/#\/pages\/sale\?id=1$/) }])
  expect(converted()).toEqual([])
})

it.each(['JD', 'TXYX'] as const)(
  'opens the login page for a guest who opens or copies a %s activity',
  async (platform) => {
    useUserStore().$reset()
    const converted = conversions()
    await enterActivity(activity(platform))
    await copyActivity(activity(platform))
    expect(push.mock.calls.map(([path]) => path)).toContain('/pages/login/index')
    expect(standIns.clipboard).toBe('')
    expect(converted()).toEqual([])
  },
)
