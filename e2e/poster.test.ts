import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import jsqr from 'jsqr'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { openApp, useApp } from './app'

useApp()

const readQrCode = (jsqr as unknown as { default?: typeof jsqr }).default ?? jsqr

/**
 * Runs the code, which returns the path of a poster, and reads the poster's QR code as a phone would, at half its size.
 */
async function scan(page: Page, code: string): Promise<string | undefined> {
  const { width, height, pixels } = await page.evaluate<{
    width: number
    height: number
    pixels: string
  }>(`(async () => {
    const image = new Image()
    image.src = await (async () => { ${code} })()
    await image.decode()
    const width = Math.floor(image.naturalWidth / 2)
    const height = Math.floor(image.naturalHeight / 2)
    const canvas = Object.assign(document.createElement('canvas'), { width, height })
    const context = canvas.getContext('2d')
    context.drawImage(image, 0, 0, width, height)
    const bytes = context.getImageData(0, 0, width, height).data
    let pixels = ''
    for (let at = 0; at < bytes.length; at += 8192) pixels += String.fromCharCode(...bytes.subarray(at, at + 8192))
    return { width, height, pixels: btoa(pixels) }
  })()`)
  return readQrCode(new Uint8ClampedArray(Buffer.from(pixels, 'base64')), width, height)?.data
}

const goods = {
  title: '新鲜水果礼盒',
  currentPrice: 59.9,
  couponAmount: 20,
  imageUrls: ['/missing.png', '/static/images/common/logo.png'],
}
const drawGoods = (info: object) =>
  `return (await lizhou.parts.goodsPoster()).drawGoodsPoster(${JSON.stringify({ ...goods, ...info })})`

test('the QR code of a finished poster contains the link', async () => {
  const page = await openApp()
  await page.evaluate(() => window.lizhou.signIn())
  const convertedUrl = 'https://shop.example/item?id=100012043978&from=share&sign=x%3D%3D'

  expect(await scan(page, drawGoods({ allianceType: 'JD', convertedUrl }))).toBe(convertedUrl)
  // The item's own QR code can't be loaded, so the app draws one made of dots around the logo.
  expect(await scan(page, drawGoods({ allianceType: 'DOUYIN', convertedUrl, qrCodeUrl: '/missing.png' }))).toBe(
    convertedUrl,
  )

  const pageInfo = { pages: '/pages/goods/detail-kz', id: '12', platform: 'TAOBAO' }
  const shortLink = await scan(page, drawGoods({ allianceType: 'TAOBAO', convertedUrl, pageInfo }))
  expect(shortLink).toMatch(/^https?:/)
  expect(shortLink).not.toBe(convertedUrl)

  const list = {
    shareListId: '3',
    listTitle: '全屋囤货',
    goods: [{ title: goods.title, image: '/missing.png', realPrice: 59.9 }],
  }
  const drawList = `const made = await (await lizhou.parts.listPoster()).drawListPoster(${JSON.stringify(list)}); window.listLink = made.href; return made.path`
  const listLink = await scan(page, drawList)
  expect(listLink).toMatch(/^https?:/)
  expect(listLink).toBe(await page.evaluate('listLink'))
})

test('reports which picture of a poster failed, and rejects a text that is too long for a QR code', async () => {
  const page = await openApp()
  const render = (link: string) => `
    const { box, picture, qrCode, renderPoster } = await lizhou.parts.poster()
    const pictures = ['/missing.png', '/static/images/common/logo.png'].map((source) => picture(source, { height: 200 }))
    const poster = await renderPoster(box({ background: '#fff' }, [...pictures, qrCode(${JSON.stringify(link)}, { size: 300 })]))
    window.failedPictures = poster.failedPictures
    return poster.path`
  expect(await scan(page, render('https://a.example/你好'))).toBe('https://a.example/你好')
  expect(await page.evaluate('failedPictures')).toEqual(['/missing.png'])
  await expect(scan(page, render('长'.repeat(1000)))).rejects.toThrow('Data too long')
})

test('includes a picture that the page has already loaded from another host without CORS', async () => {
  const picture =
    '<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"><path d="M0 0h9v9H0z" fill="#f00"/></svg>'
  const host = createServer(({ headers }, answer) => {
    answer.writeHead(200, {
      'Content-Type': 'image/svg+xml',
      'Cache-Control': 'max-age=3600',
      ...(headers.origin && { 'Access-Control-Allow-Origin': '*' }),
    })
    answer.end(picture)
  })
  await new Promise<void>((done) => host.listen(0, '127.0.0.1', done))
  const address = `http://127.0.0.1:${(host.address() as AddressInfo).port}/a.svg`
  const page = await openApp()
  const failed = await page.evaluate(`(async () => {
    const shown = new Image()
    shown.src = ${JSON.stringify(address)}
    await shown.decode()
    const { box, picture, renderPoster } = await lizhou.parts.poster()
    return (await renderPoster(box({ width: 200 }, [picture(shown.src, { height: 100 })]))).failedPictures
  })()`)
  host.close()
  expect(failed).toEqual([])
})

test('a rounded box clips its content', async () => {
  const page = await openApp()
  const corner = await page.evaluate(`(async () => {
    const { box, renderPoster } = await lizhou.parts.poster()
    const red = box({ height: 200, background: '#f00' })
    const image = new Image()
    image.src = (await renderPoster(box({ width: 200, background: '#fff' }, [box({ radius: 50 }, [red])]), { pixelWidth: 200 })).path
    await image.decode()
    const context = document.createElement('canvas').getContext('2d')
    context.drawImage(image, 0, 0)
    return [5, 100].map((at) => [...context.getImageData(at, at, 1, 1).data].join())
  })()`)
  expect(corner).toEqual(['255,255,255,255', '255,0,0,255'])
})
