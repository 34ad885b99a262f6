import { afterEach, expect, it } from 'vitest'
import { handedOver, resetStandIns, setStandIns } from '../standIns'
import { isAppInstalled, openUrl } from '.'

afterEach(resetStandIns)

it.each([
  'javascript:alert(1)',
  'JavaScript:alert(1)',
  ' \u0000java\nscript\t:alert(1)',
  'java\u200bscript:alert(1)',
  'data:text/html,x',
  'vbscript:x',
  'blob:https://a.example/1',
  'FILE:///data/x',
  'content://x',
  '//a.example',
  'com.android.settings',
  '',
])('refuses to open %j', async (url) => {
  await expect(openUrl(url)).rejects.toThrow('No app can open this URL')
  expect(handedOver).toEqual([])
})

it('opens links only in installed apps', async () => {
  setStandIns({ missingApps: ['taobao', 'com.tencent.mm'] })
  await openUrl('openApp.jdMobile://virtual?params={"url":"data:x"}')
  await openUrl('https://a.example/x')
  await expect(openUrl('taobao://m.example')).rejects.toThrow()
  expect(handedOver).toEqual(['openApp.jdMobile://virtual?params={"url":"data:x"}', 'https://a.example/x'])
  expect([await isAppInstalled('com.tencent.mm'), await isAppInstalled('com.tencent.mobileqq')]).toEqual([false, true])
})
