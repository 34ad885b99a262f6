import { expect, test } from 'vitest'
import { normalizeLoginPage, normalizeTutorial } from './loginPageConfig'

test('keeps only the login texts that can be shown', () => {
  const tips = { show: 1, list: [{ content: 'a' }, { content: '  ' }, null, { index: 7, content: 'b', content1: 'c' }] }
  const dialogs = { logOut: { title: '退出' }, replace: 'text' }
  expect(normalizeLoginPage({ tips, dialogs, wxLoginTips: [' 一 ', null, ''], tutorialModal: 'none' })).toEqual({
    tips: {
      show: 1,
      list: [
        { index: '1', content: 'a', content1: '' },
        { index: '7', content: 'b', content1: 'c' },
      ],
    },
    dialogs: { logOut: { title: '退出', type: 'logOut' } },
    wxLoginTips: ['一'],
    tutorialModal: {},
  })
})

test('keeps only the blocks of an article that can be shown', () => {
  const list = [
    { type: ' content ', content: ' a ' },
    { type: 'image', content: 'x' },
    { type: 'bigTitle', content: ' ' },
  ]
  expect(normalizeTutorial({ title: '教程', list })).toEqual({
    title: '教程',
    list: [{ type: 'content', content: ' a ' }],
  })
})
