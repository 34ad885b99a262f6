import { expect, test } from 'vitest'
import { markWord } from './markWord'

const mark = (word: string) => `<span class="rich-text-marked">${word}</span>`

test.each([
  ['<b title="new">New 耳机</b> new', 'new', `<b title="new">${mark('New')} 耳机</b> ${mark('new')}`],
  ['9.9元 919元', '9.9', `${mark('9.9')}元 919元`],
  ['a &lt;b&gt; c', '<b>', `a ${mark('&lt;b&gt;')} c`],
  ['<i>满100</i>', 'i', '<i>满100</i>'],
  ['好价', ' ', '好价'],
])('in %j highlights the word %j and changes nothing else', (markup, word, marked) => {
  expect(markWord(markup, word)).toBe(marked)
})
