import { expect, test } from 'vitest'
import { cleanMomentText } from './moments'

test.each([
  ['第一行.<br>第二行', '第一行\n第二行'],
  ['好价&lt;br/&gt; 手慢无&amp;nbsp;<BR ><br>领券', '好价\n手慢无&nbsp;\n领券'],
  ['<font color="red">领券</font>&lt;a href="x"&gt;点这里', '领券<a href="x">点这里'],
  [' 原价&lt;99&gt;元 ', '原价<99>元'],
  [null, ''],
])('converts the text %j of a moment to %j', (text, clean) => {
  expect(cleanMomentText(text)).toBe(clean)
})
