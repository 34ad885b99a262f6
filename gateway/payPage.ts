import { Hono } from 'hono'
import { html, raw } from 'hono/html'
import { findPayOrder, payOrder } from './data/payOrders'
import { page } from './pages'

/**
 * The web payment page of an order. It returns to the app through the app's own scheme. In a browser, a window on the
 * app's own site simulates that.
 */
export const payPage = new Hono()
  .get('/sample/pay', (c) => {
    const { orderNo = '', scheme = '', app = '' } = c.req.query()
    const order = findPayOrder(orderNo)
    if (!order) return c.html(page('支付宝付款', html`<p>订单不存在</p>`))
    const link = `${scheme}://alipay-return?target=${order.target}&orderNo=${orderNo}`
    return c.html(
      page(
        '支付宝付款',
        html`<p>${order.msg}</p><b>¥${order.amount.toFixed(2)}</b><p><small>订单号 ${orderNo}</small></p>
<button data-pays="1">确认付款，返回应用</button><button>放弃付款</button><p id="problem"></p>
${raw(`<script>
  const back = ${JSON.stringify(`${app}/sample/open-app?${new URLSearchParams({ link })}`).replaceAll('<', '\\u003c')}
  document.addEventListener('click', async ({ target }) => {
    if (target.tagName !== 'BUTTON') return
    // Opens the window before the request, because Safari only allows it directly after a tap.
    const app = open()
    const problem = target.dataset.pays ? await (await fetch('', { method: 'POST' })).text() : ''
    document.querySelector('#problem').textContent = problem
    if (problem) app.close()
    else app.location = back
  })
</script>`)}`,
      ),
    )
  })
  .post('/sample/pay', (c) => c.text(payOrder(c.req.query('orderNo') ?? '', 'alipay') ?? ''))
  .get('/sample/open-app', (c) => {
    const launchArguments = JSON.stringify(c.req.query('link') ?? '').replaceAll('<', '\\u003c')
    return c.html(
      page(
        '返回应用',
        html`<p>请回到栗舟继续。</p>${raw(`<script>new BroadcastChannel('standIns').postMessage({ launchArguments: ${launchArguments} }); close()</script>`)}`,
      ),
    )
  })
