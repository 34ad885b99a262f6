import { Hono } from 'hono'

/** Replaces the external service's script on the app's captcha page. The user can pass, fail or close this captcha. */
const script = `
window.initAliyunCaptcha = ({ element, button, success, fail, onClose, getInstance }) => {
  const place = document.querySelector(element)
  place.innerHTML = \`
    <style>
      .captcha-mask { position: fixed; inset: 0; display: grid; place-items: center; background: rgb(0 0 0 / 50%) }
      .captcha-card { position: relative; width: 280px; padding: 24px 20px; border-radius: 14px; background: #fff; text-align: center }
      .captcha-card h1 { margin: 0 0 6px; font-size: 17px } .captcha-card p { margin: 0 0 18px; color: #888 }
      .captcha-card button { width: 100%; margin-top: 10px; padding: 10px; border: 0; border-radius: 22px; font: inherit; background: #f3f3f3; color: #333 }
      .captcha-card .captcha-pass { background: #ff3b79; color: #fff }
      .captcha-card .captcha-close { position: absolute; top: 4px; right: 4px; width: 40px; margin: 0; background: none; color: #888; font-size: 22px; line-height: 1 }
    </style>
    <div class="captcha-mask" hidden style="display: none"><div class="captcha-card">
      <h1>安全验证</h1><p role="status">示例：真实的验证由外部服务提供</p>
      <button type="button" class="captcha-pass">通过验证</button>
      <button type="button" class="captcha-fail">验证失败</button>
      <button type="button" class="captcha-close" aria-label="关闭">×</button>
    </div></div>\`
  const mask = place.querySelector('.captcha-mask')
  const show = (open) => { mask.hidden = !open; mask.style.display = open ? '' : 'none' }
  const on = (name, act) => { place.querySelector('.captcha-' + name).onclick = act }
  document.querySelector(button).onclick = () => show(true)
  on('pass', () => { success('sample-captcha-' + crypto.getRandomValues(new Uint32Array(1))[0]); show(false) })
  on('fail', () => { place.querySelector('p').textContent = '验证未通过，请重试'; fail({}) })
  on('close', () => { show(false); onClose() })
  getInstance({})
}`

export const captcha = new Hono().get('/sample/captcha.js', (c) =>
  c.body(script, 200, { 'Content-Type': 'text/javascript; charset=utf-8' }),
)
