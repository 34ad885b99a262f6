import { expect, test } from 'vitest'
import { fillTemplate, htmlToPlainText, maskName, maskPhone, PlainText, safeDecode } from './text'

test.each([
  ['<p>A&amp;B</p><p>C</p>', 'A&B\nC'],
  ['x<br/><br/><br/><BR />y', 'x\n\ny'],
  ['<style type="a">p{}</style>a<script>\nalert("</p>")</script>b', 'ab'],
  ['  满&#39;100&apos;&nbsp;减<b class="x">10</b>  ', "满'100' 减10"],
  ['&amp;lt;b&amp;gt;', '&lt;b&gt;'],
  ['&lt;b&gt;&lt;br/&gt;x', '<b>\nx'],
  ['满100nbsp;减10', '满100 减10'],
  [new PlainText('原价<99>元'), '原价<99>元'],
  [5, '5'],
  [null, ''],
  [0, ''],
])('converts %j to the plain text %j', (value, text) => {
  expect(htmlToPlainText(value)).toBe(text)
})

test.each([
  ['13812345678', '138****5678'],
  ['电话 13812345678，另 13912345678', '电话 138****5678，另 13912345678'],
  ['1381234567', '1381234567'],
  [undefined, ''],
])('masks the first phone number: %j becomes "%s"', (text, masked) => {
  expect(maskPhone(text)).toBe(masked)
})

test.each([
  ['张三', '张**'],
  [' ', '**'],
  ['😀小明', '😀**'],
  ['𠮷野家', '𠮷**'],
  ['张😀', '张**'],
  ['☀小明', '☀小**'],
  ['☀😀', '☀**'],
])('masks the name %j as "%s"', (name, masked) => {
  expect(maskName(name)).toBe(masked)
})

test('returns a text unchanged when it cannot be decoded', () => {
  expect(['%E6%A0%97', '100%', ''].map(safeDecode)).toEqual(['栗', '100%', ''])
})

test('inserts values into a template literally, and fills placeholders that are part of an earlier value', () => {
  const filled = fillTemplate('#名称# #名称# #价# #无#', { 名称: '$&$1 #价#', 价: 9.9 }, ['#', '#'])
  expect(filled).toBe('$&$1 9.9 $&$1 9.9 9.9 #无#')
})
