import { Hono } from 'hono'
import { html, raw } from 'hono/html'
import { type Step, wechatLogin } from './data/wechatLogin'
import { relayResponse } from './families/vov/deviceLogin'
import { page } from './pages'

const next: Partial<Record<Step, [label: string, step: Step][]>> = {
  waiting: [
    ['扫描二维码', 'scanned'],
    ['让二维码过期', 'expired'],
  ],
  scanned: [
    ['确认登录', 'accepted'],
    ['拒绝', 'refused'],
  ],
  refused: [['重新扫描二维码', 'scanned']],
}

/**
 * Pages around the cloud device: the other phone that confirms the login, WeChat's security check, the receiver of
 * relayed bytes, and the web console.
 */
export const devicePages = new Hono()
  .get('/sample/scan', (c) => {
    const { step, isPush } = wechatLogin()
    const buttons = step === 'waiting' && isPush ? next.scanned : next[step]
    const texts = buttons
      ? html`<p>${isPush ? '栗舟的云设备请求登录你的微信。' : '栗舟的云设备在等待扫码。'}</p>`
      : html`<p>没有设备在等待登录。</p>`
    return c.html(
      page(
        '另一部手机的微信',
        html`${texts}<form method="post">${buttons?.map(([label, value]) => html`<button name="step" value="${value}">${label}</button>`)}</form>
<p><a href="/sample/scan">刷新</a></p>`,
      ),
    )
  })
  .post('/sample/scan', async (c) => {
    const { step } = await c.req.parseBody()
    const login = wechatLogin()
    if (Object.values(next).some((steps) => steps.some(([, each]) => each === step))) login.step = step as Step
    return c.redirect('/sample/scan', 303)
  })

  // On a phone, this page closes itself through the bridge that WeChat's own pages use.
  .get('/sample/wechat-check', (c) =>
    c.html(
      page(
        '微信安全验证',
        html`<p>正式环境中，这里由微信确认是本人在登录。</p><button>完成验证</button><p></p>
${raw(`<script>
  document.querySelector('button').onclick = async () => {
    await fetch('', { method: 'POST' })
    document.querySelector('p:last-of-type').textContent = '验证完成，请点左上角返回。'
    window.WeixinJSBridge?.invoke('closeWindowAndGoNext', {}, () => {})
  }
</script>`)}`,
      ),
    ),
  )
  .post('/sample/wechat-check', (c) => {
    wechatLogin().isVerified = true
    return c.body(null, 204)
  })

  .post('/sample/relay', async (c) =>
    c.body(relayResponse(new Uint8Array(await c.req.arrayBuffer())), 200, {
      'Content-Type': 'application/octet-stream',
    }),
  )

  .get('/sample/cloud-console', (c) =>
    c.html(
      page(
        'duv 网页控制台',
        html`<p>正式环境中，这里是云发单服务自己的控制台。</p>
<button data-action="login">登录微信</button><button data-action="saveImage">保存图片</button>
<button data-action="auth">去授权</button><button data-action="logout">退出控制台</button><p><code></code></p>
${raw(`<script>
  const picture = document.createElement('canvas')
  picture.getContext('2d').fillText('duv', 20, 40)
  const data = {
    login: { url: new URL('/sample/wechat-check', location).href, uuid: 'sample-console' },
    saveImage: picture.toDataURL('image/png').split(',')[1],
  }
  document.addEventListener('click', ({ target: { dataset: { action } } }) => {
    if (action) parent.postMessage([{ type: 'FROM_H5', action, data: data[action] }], '*')
  })
  addEventListener('message', ({ data }) => { document.querySelector('code').textContent = JSON.stringify(data) })
</script>`)}`,
      ),
    ),
  )
