import { expect, test } from 'vitest'
import { openApp, useApp } from './app'

useApp()

const cases: [what: string, markup: string, safe: string][] = [
  ['script', 'a<script>alert(1)</script>b', 'ab'],
  ['frame', '<iframe src="https://x.example"></iframe>a', 'a'],
  ['event attribute', '<b onclick="alert(1)">a</b>', '<b>a</b>'],
  ['class and id of the app', '<p class="van-overlay" id="app">a</p>', '<p>a</p>'],
  ['unknown tag keeps its text', '<form><button>a</button></form>', 'a'],
  ['script link', '<a href="java&#10;script:alert(1)">a</a>', '<a>a</a>'],
  ['link to another app', '<a href="weixin://x">a</a>', '<a>a</a>'],
  ['web link', '<a href="https://x.example/?a=1" target="_top">a</a>', '<a href="https://x.example/?a=1">a</a>'],
  ['picture without a scheme', '<img src="//x.example/1.png">', '<img src="https://x.example/1.png" loading="lazy">'],
  [
    'pictures from elsewhere',
    '<img src="data:image/png;base64,AA==">a<img src="x" onerror="alert(1)"><b onclick="x">b</b>',
    'a<b>b</b>',
  ],
  [
    'style',
    '<p style="position: fixed; top: 0; color: red; background-image: url(https://x.example)">a</p>',
    '<p style="color: red;">a</p>',
  ],
]

test('sanitized markup keeps its text and pictures, and loses everything that runs code or extends beyond its box', async () => {
  const page = await openApp()
  const markups = JSON.stringify(cases.map(([, markup]) => markup))
  const safe = await page.evaluate<string[]>(
    `lizhou.parts.sanitizeMarkup().then(({ sanitizeMarkup }) => ${markups}.map((markup) => sanitizeMarkup(markup)))`,
  )
  expect(Object.fromEntries(cases.map(([what], n) => [what, safe[n]]))).toEqual(
    Object.fromEntries(cases.map(([what, , wanted]) => [what, wanted])),
  )
})
