import { expect, it } from 'vitest'
import { cleanResponse } from './cleanResponse'

it('removes null rows at any depth, but keeps nulls in lists of numbers', () => {
  const answer = { list: [null, { pictures: ['a', null], note: null }], curve: [1, null, 3] }
  expect(cleanResponse(answer)).toEqual({ list: [{ pictures: ['a'], note: null }], curve: [1, null, 3] })
})

it('adds the protocol to addresses that lack it, and leaves other texts unchanged', () => {
  const others = ['//', '// host.cn/a', '//注释/a', '//host/a', '//img.host.cn/a 复制', '/app/a.png', 'http://a.cn/b']
  expect(cleanResponse({ image: '//img.host.cn/a.png', images: ['//img.host.cn/b'], others })).toEqual({
    image: 'https://img.host.cn/a.png',
    images: ['https://img.host.cn/b'],
    others,
  })
})
