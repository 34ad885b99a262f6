import { expect, it } from 'vitest'
import { jdAuthTarget } from './authTarget'

const url = 'https://jd.example.com/authorise?state=a&code=b c'
const inApp = `openApp.jdMobile://virtual?params=${[
  '%7B%22category%22:%22jump%22,%22des%22:%22m%22,%22sourceValue%22:%22babel-act%22,%22sourceType%22:%22babel%22',
  ',%22url%22:%22https://jd.example.com/authorise?state=a&code=b%20c%22,%22M_sourceFrom%22:%22h5auto%22,%22msf_type%22:%22auto%22%7D',
].join('')}`

it.each([
  ['Android', { hasApp: true, isIos: false, isHarmony: false }, { app: inApp, asksFirst: true }],
  ['Android without the app', { hasApp: false, isIos: false, isHarmony: false }, { asksFirst: true }],
  ['HarmonyOS', { hasApp: true, isIos: false, isHarmony: true }, { asksFirst: false, appTakesPage: false }],
  ['HarmonyOS without the app', { hasApp: false, isIos: false, isHarmony: true }, { asksFirst: true }],
  ['iOS', { hasApp: true, isIos: true, isHarmony: false }, { asksFirst: false, appTakesPage: true }],
  ['iOS without the app', { hasApp: false, isIos: true, isHarmony: false }, { asksFirst: true }],
])('returns how to open the JD authorisation on %s', (_system, phone, opening) => {
  expect(jdAuthTarget(url, phone)).toEqual({ webPage: url, host: 'native', ...opening })
})
