import dayjs from 'dayjs'
import { Hono } from 'hono'
import { html } from 'hono/html'
import { trackReports, usageReports } from './data/reports'
import { page } from './pages'

const usageEvents: Readonly<Record<string, string>> = { 1: '开始', 2: '心跳', 3: '进入后台', 4: '退出' }
const timeOf = (ts: number): string => dayjs(ts).format('HH:mm:ss')

/** Shows the reports, newest first. The page refreshes itself while you use the app in another window. */
export const reportsPage = new Hono().get('/sample/reports', (c) => {
  const events = trackReports()
    .flatMap(({ report }) => report.events)
    .slice(-500)
    .reverse()
  return c.html(
    page(
      '收到的上报',
      html`<meta http-equiv="refresh" content="3"><p>打开应用时在地址里加上 <code>?standIns={"tracking":true}</code>，这里就能看到用户做了什么。</p>
${events.map(
  ({ ts, name, page: seen, referrer, elementKey, durationMs, props }) =>
    html`<p>${timeOf(ts)} <strong>${name}</strong> ${elementKey ?? seen} ${referrer && `← ${referrer}`} ${durationMs && `${durationMs} ms`}<br><code>${props}</code></p>`,
)}
<h1>使用时长</h1>${[...usageReports()]
        .slice(-100)
        .reverse()
        .map(
          ({ ts, eventType, sessionId }) =>
            html`<p>${timeOf(ts)} ${usageEvents[eventType]} <code>${sessionId}</code></p>`,
        )}`,
    ),
  )
})
