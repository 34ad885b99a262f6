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
])('%j as plain text', (value, text) => {
  expect(htmlToPlainText(value)).toBe(text)
})

test.each([
  ['13812345678', '138****5678'],
  ['电话 13812345678，另 13912345678', '电话 138****5678，另 13912345678'],
  ['1381234567', '1381234567'],
  [undefined, ''],
])('%j with its phone number masked', (text, masked) => {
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
])('the name %j masked', (name, masked) => {
  expect(maskName(name)).toBe(masked)
})

test('what can not be decoded stays as it is', () => {
  expect(['%E6%A0%97', '100%', ''].map(safeDecode)).toEqual(['栗', '100%', ''])
})

test('a template takes every value literally, and a value may hold a later placeholder', () => {
  const filled = fillTemplate('#名称# #名称# #价# #无#', { 名称: '$&$1 #价#', 价: 9.9 }, ['#', '#'])
  expect(filled).toBe('$&$1 9.9 $&$1 9.9 9.9 #无#')
})
