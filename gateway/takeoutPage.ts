import { Hono } from 'hono'
import { html } from 'hono/html'
import { findSignup, signupDetails } from './data/dineAndDash'
import { page } from './pages'

const buttonNames: Readonly<Record<string, string>> = { go_order: '下单并付款', submit_review: '提交评价' }

/** Replaces the takeout platform's app. Users place a dine-and-dash order here, and review it later. */
export const takeoutPage = new Hono()
  .get('/sample/takeout/:id', (c) => {
    const signup = findSignup(c.req.param('id'))
    if (!signup) return c.html(page('外卖平台', html`<p>没有这个报名。</p>`))
    const { shopName, shopLogo, actionButton, stateDesc } = signupDetails(signup)
    const button = buttonNames[actionButton ?? '']
    return c.html(
      page(
        '外卖平台',
        html`<img src="${shopLogo}" alt=""><p>${shopName}</p><p>${stateDesc}</p>
${button && html`<form method="post"><button>${button}</button></form>`}`,
      ),
    )
  })
  .post('/sample/takeout/:id', (c) => {
    const signup = findSignup(c.req.param('id'))
    const action = signup && signupDetails(signup).actionButton
    if (action === 'go_order') signup!.orderedAt = Date.now()
    if (action === 'submit_review') signup!.reviewedAt = Date.now()
    return c.redirect(c.req.path)
  })
