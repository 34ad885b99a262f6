import { readFileSync } from 'node:fs'
import { Hono } from 'hono'
import { html, raw } from 'hono/html'
import { platformInfo } from '@/base/platforms'
import { safeDecode } from '@/base/text'
import { detailOf, findGoods, searchGoods } from './data/goods'
import { helpPages } from './data/helpPages'
import { pastedLines, templates } from './data/landingPages'
import { bannerPicture } from './data/pictures'
import { landingCover } from './landingCover'
import { remember, type SampleState } from './state'

type Content = ReturnType<typeof html>

const style = `
  :root { font: 16px/1.6 'PingFang SC', 'Noto Sans SC', 'Noto Sans CJK SC', sans-serif; color: #333; background: #f8f8f8 }
  body { max-width: 480px; margin: 0 auto; padding: 20px }
  main { background: #fff; border-radius: 14px; padding: 20px; overflow-wrap: anywhere }
  h1 { font-size: 20px; margin: 0 0 12px } img { display: block; width: 100%; border-radius: 10px }
  b { color: #ff2d35; font-size: 22px } small { color: #888 } code { font-size: 13px; color: #666 }
  button { width: 100%; border: 0; border-radius: 22px; padding: 11px; margin-top: 16px; font: inherit; color: #fff; background: #ff3b79 }`

export const page = (title: string, content: Content) =>
  html`<!doctype html><html lang="zh-CN"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title><style>${raw(style)}</style></head><body><main><h1>${title}</h1>${content}</main></body></html>`

/** Returns the path of the sample's own page, if a link for another app contains one. */
const webPageIn = (link: string): string | undefined =>
  /https?:\/\/[^/"\s]+(\/sample\/[^"\s]*)/.exec(safeDecode(link))?.[1]

/** The web pages that the sample's links open. */
export const pages = new Hono<{ Variables: { state: SampleState } }>()
  // Replaces another app that a phone would open.
  .get('/sample/other-app', (c) => {
    const url = c.req.query('url') ?? ''
    const [scheme = ''] = url.split(':')
    const inner = webPageIn(url)
    return c.html(
      page(
        '打开了其他应用',
        html`<p>手机会在这里打开“${scheme}”应用，并交给它：</p><code>${url}</code>${inner && html`<p><a href="${inner}">看看它会显示的网页</a></p>`}`,
      ),
    )
  })

  .get('/sample/shop/:platform/:id', (c) => {
    const { platform, id } = c.req.param()
    const item = findGoods(id)
    const name = platformInfo[platform]?.name ?? '平台'
    if (!item) return c.html(page(name, html`<p>这里是${name}的活动页。</p>`))
    return c.html(
      page(
        name,
        html`<img src="${item.image}" alt=""><p>${item.title}</p><b>¥${item.currentPrice}</b> <small><s>¥${item.originalPrice}</s> ${item.storeName}</small>
${detailOf(item).detailImages.map((picture) => html`<img src="${picture}" alt="" loading="lazy">`)}`,
      ),
    )
  })

  .get('/sample/venue', (c) => {
    const title = c.req.query('title') ?? '活动会场'
    const list = searchGoods({ sort: 'sales-down' }).slice(0, 6)
    return c.html(
      page(
        title,
        html`${list.map((item) => html`<img src="${item.image}" alt=""><p>${item.title} <b>¥${item.currentPrice}</b></p>`)}`,
      ),
    )
  })

  // The activity site shows the page whose path comes after the "#".
  .get('/sample/activity/', (c) =>
    c.html(
      page(
        '活动页',
        html`<img src="${bannerPicture('red-envelope', '大促红包 每天领一次', 700)}" alt=""><p><code></code></p>
${raw(`<script>
  // The payment page's address contains the user's token, which must not be shown.
  const [path, query] = location.hash.slice(1).split('?')
  if (path === '/pages/pay-url/alipay') location.replace('/sample/pay?' + payQuery(new URLSearchParams(query)))
  else document.querySelector('code').textContent = location.hash.slice(1)
  function payQuery(sent) {
    return new URLSearchParams({ orderNo: sent.get('orderNo'), scheme: sent.get('scheme'), app: new URL(document.referrer || location.href).origin })
  }
</script>`)}`,
      ),
    ),
  )

  // The external page on which users verify their identity. It asks the app to go back.
  .get('/sample/identity-check', (c) =>
    c.html(
      page(
        '身份核验',
        html`<p>正式环境中，这里由核验服务确认本人身份。</p><button data-type="uni">核验完成，返回应用</button><button data-type="getSystemInfo">系统信息</button><p><code></code></p>
${raw(`<script>
  document.addEventListener('click', ({ target }) => target.dataset.type && parent.postMessage([{ apiType: target.dataset.type }], '*'))
  addEventListener('message', ({ data }) => { document.querySelector('code').textContent = JSON.stringify(data) })
</script>`)}`,
      ),
    ),
  )

  .get('/sample/s/:code', (c) => {
    const long = remember('shortLinks', () => new Map<string, string>()).get(c.req.param('code'))
    return c.html(
      page(
        '分享页',
        long ? html`<p>朋友打开这个短链接，会看到分享页：</p><code>${long}</code>` : html`<p>链接已失效</p>`,
      ),
    )
  })

  .get('/sample/authorise/:platform', (c) => {
    const platform = c.req.param('platform')
    const name = platformInfo[platform]?.name ?? ''
    // The user's decision is stored on the app's own site, from which this page was opened.
    const { origin } = new URL(c.req.header('referer') ?? c.req.url)
    return c.html(
      page(
        `${name}授权`,
        html`<p>栗舟申请使用你的${name}账号，用于订单归属与返利。</p><form action="${origin}/sample/authorised/${platform}"><button>同意授权</button></form>`,
      ),
    )
  })
  .get('/sample/authorised/:platform', (c) => {
    // JD's page returns to the app through the app's own scheme. After the others, users have to return by themselves.
    const link =
      "new BroadcastChannel('standIns').postMessage({ launchArguments: 'rozederuv://jdAuth?state=sample&code=sample' })"
    const back = `<script>
  fetch('', { method: 'POST' })
  setTimeout(() => { ${c.req.param('platform') === 'JD' ? link : ''}; close() }, 1000)
</script>`
    return c.html(page('授权成功', html`<p>请回到栗舟继续。</p>${raw(back)}`))
  })
  .post('/sample/authorised/:platform', (c) => {
    const { state } = c.var
    state.refusedPlatforms = state.refusedPlatforms.filter((platform) => platform !== c.req.param('platform'))
    return c.body(null, 204)
  })

  .get('/sample/upload/:id', (c) => {
    const upload = remember('uploads', () => new Map<string, { type: string; content: ArrayBuffer }>()).get(
      c.req.param('id'),
    )
    // The storage service's preview picture of a video.
    if (c.req.query('x-oss-process')) return c.redirect(bannerPicture('clapper-board', '视频封面', 590))
    return upload ? c.body(upload.content, 200, { 'Content-Type': upload.type }) : c.notFound()
  })

  .get('/sample/landing/:id', (c) => {
    const template = templates.find(({ id }) => id === Number.parseInt(c.req.param('id'), 10))
    return c.body(landingCover(template?.modules ?? []), 200, {
      'Content-Type': 'image/svg+xml',
      'Access-Control-Allow-Origin': '*',
    })
  })
  // Lines to copy, for pages on which users can paste up to twenty goods at once.
  .get('/sample/lines', (c) => c.text(pastedLines(new URL(c.req.url).origin).join('\n')))

  .get('/html/static-page/lmsx.xlsx', (c) =>
    c.body(readFileSync('gateway/data/limits.xlsx'), 200, {
      'Content-Type': 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
    }),
  )
  .get('/html/static-page/*', (c) => {
    const name = decodeURIComponent(c.req.path.split('/').at(-1) ?? '').replace(/\.\w+$/, '')
    const [title, ...paragraphs] = helpPages[name] ?? []
    if (title) return c.html(page(title, html`${paragraphs.map((text) => html`<p>${text}</p>`)}`))
    return c.html(page('说明', html`<p>这里是服务的说明页“${name}”。</p><p>正式环境中，它由静态资源服务提供。</p>`))
  })
