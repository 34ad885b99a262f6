import { expect, test } from 'vitest'
import { openApp, useApp, waitForMessage } from './app'

useApp()

test('changes the avatar: picks, crops, uploads and shows a picture', async () => {
  const page = await openApp({ isSignedIn: true })
  await page.evaluate(() => window.lizhou.nav.push('/pages/my/set/index'))
  const avatar = page.getByRole('button', { name: '修改头像' })
  await avatar.tap()
  const choice = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '去授权' }).tap()
  await (await choice).setFiles('public/static/images/nodata/no-position.png')
  await page.getByRole('button', { name: '确定' }).tap()
  await waitForMessage(page, '头像修改成功')

  const picture = avatar.locator('img[src*="/sample/upload/"]')
  await picture.waitFor()
  const size = await picture.evaluate(async (image: HTMLImageElement) => {
    await image.decode()
    return [image.naturalWidth, image.naturalHeight]
  })
  expect(size, 'crops the picture of 400 by 300 to a square').toEqual([300, 300])
})
