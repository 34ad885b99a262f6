import { readFileSync } from 'node:fs'
import { Hono } from 'hono'
import { html, raw } from 'hono/html'
import type { WebViewRequest } from '@/components/web/webviewBridge/protocol'
import { squarePicture } from './data/pictures'
import { page } from './pages'

const picture = '/sample/square/wrapped-gift.svg?text=好礼'
/** A small picture as a data URL, as if the web page had drawn it. */
const drawn =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8z8DwHwAFBQIAX8jx0gAAAABJRU5ErkJggg=='

const requests = (origin: string): [label: string, request: WebViewRequest][] => {
  const share = {
    title: '栗舟好物',
    summary: '一起来领券',
    href: `${origin}/sample/venue`,
    images: [origin + picture, drawn],
  }
  const app = { schemeUrl: 'taobao://sample', url: `${origin}/sample/venue` }
  return [
    ['分享到微信', { apiType: 'share', params: { type: 0, info: share, item: { type: 'wx' } } }],
    ['分享图片到相册', { apiType: 'share', params: { info: share, item: { type: 'xc' } } }],
    ['复制', { apiType: 'copy', params: { text: '来自网页的文字' } }],
    ['保存图片', { apiType: 'saveImage', params: { url: origin + picture } }],
    ['保存画好的图片', { apiType: 'app', apiName: 'saveImage', params: drawn }],
    ['保存视频', { apiType: 'saveVideo', params: { url: `${origin}/sample/video.webm` } }],
    ['打开应用', { apiType: 'openApp', params: app }],
    ['打开应用（旧写法）', { apiType: 'app', apiName: 'openApp', params: app }],
    ['打开抖音', { apiType: 'dyOpenApp', params: { ...app, schemeUrl: 'snssdk1128://sample', text: '抖音口令' } }],
    ['打开页面', { apiType: 'navPagePath', params: { type: 0, data: { route: 'pages/standard/index' } } }],
    ['系统信息', { apiType: 'getSystemInfo' }],
    ['刷新用户', { apiType: 'getUserInfo' }],
    ['定位', { apiType: 'getLocation' }],
    ['系统授权', { apiType: 'handleAuthorize' }],
    ['同意定位', { apiType: 'handlePermissionConfirm' }],
    ['拒绝定位', { apiType: 'handlePermissionReject' }],
    ['名单外的操作', { apiType: 'uni', apiName: 'removeStorage', params: 'userData' }],
    ['名单外的原生操作', { apiType: 'plus', apiName: 'runtime.quit' }],
    ['返回', { apiType: 'back' }],
  ]
}

const script = `
  document.addEventListener('click', ({ target }) => {
    if (target.dataset.request) parent.postMessage([JSON.parse(target.dataset.request)], '*')
  })
  addEventListener('message', ({ data }) => {
    const line = document.createElement('li')
    line.textContent = JSON.stringify(data)
    document.querySelector('ul').prepend(line)
  })`

export const bridgePage = new Hono()
  /** A web page with a button for every request of the bridge. It lists the messages that it receives. */
  .get('/sample/bridge', (c) =>
    c.html(
      page(
        '网页与应用',
        html`${requests(new URL(c.req.url).origin).map(
          ([label, request]) => html`<button data-request="${JSON.stringify(request)}">${label}</button>`,
        )}<h1 style="margin-top: 24px">收到的通知</h1><ul></ul><script>${raw(script)}</script>`,
      ),
    ),
  )
  /** A video of three seconds. */
  .get('/sample/video.webm', (c) =>
    // With this parameter, the storage service returns a picture from the video.
    c.req.query('x-oss-process')
      ? c.redirect(squarePicture('clapper-board', '视频'))
      : c.body(readFileSync('gateway/data/video.webm'), 200, {
          'Content-Type': 'video/webm',
          'Access-Control-Allow-Origin': '*',
        }),
  )
