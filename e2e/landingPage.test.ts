import { expect, test } from 'vitest'
import { atRest, openApp, useApp } from './app'

useApp()

test('moves a module with a long press, and saves the page with a cover that looks like it', async () => {
  const page = await openApp({ isSignedIn: true })
  await page.evaluate(() => window.lizhou.nav.open('pages/mid-page/editor?templateId=1'))
  const order = () => page.locator('[id^=mod-]').evaluateAll((blocks) => blocks.map(({ id }) => id.at(-1)).join(''))
  await expect.poll(order).toBe('01234')
  await atRest(page)

  // Drags the card with the text to the position of the title.
  const { x, y } = (await page.locator('[id$=_1_2]').boundingBox())!
  const phone = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove', top: number) =>
    phone.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x: x + 180, y: top }] })
  await touch('touchStart', y + 40)
  await page.locator('.sortable-chosen').waitFor()
  for (let top = y + 40; top > 40; top -= 30) await touch('touchMove', top)
  // While a module is being dragged, it exists twice.
  await expect.poll(order).toBe('201342')
  await phone.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  await expect.poll(order).toBe('20134')

  await page.getByText('预览', { exact: true }).tap()
  await page.getByRole('button', { name: '保存并分享' }).tap()
  await page.getByPlaceholder('请输入单页名称').fill('好物一页')
  await page.getByRole('button', { name: '确定' }).tap()
  await page.getByText('复制链接').waitFor()
  await atRest(page)
  await page.getByText('取消', { exact: true }).last().tap()
  await atRest(page)
  await page.getByRole('button', { name: '我的单页' }).tap()
  const cover = page.getByRole('button', { name: '编辑好物一页' }).locator('img')
  await cover.waitFor()
  // The white card is at the top, the title is below it, then comes the picture, which is loaded from the web.
  const colours = await cover.evaluate(async (picture: HTMLImageElement) => {
    await picture.decode()
    const canvas = Object.assign(document.createElement('canvas'), { width: 39, height: 66 })
    const context = canvas.getContext('2d')!
    context.drawImage(picture, 0, 0, 39, 66)
    const colourAt = (column: number, row: number) => [...context.getImageData(column, row, 1, 1).data.slice(0, 3)]
    return [colourAt(3, 3), colourAt(0, 13), colourAt(0, 40)]
  })
  const [card, title, picture] = colours
  expect(card).toEqual([255, 255, 255])
  expect(title![0]! - title![1]!).toBeGreaterThan(100)
  expect(new Set(picture).size).toBeGreaterThan(1)
})
