import { expect, it } from 'vitest'
import { withoutNullRows } from './nullRows'

it('drops rows that are null at any depth, but no gap among figures', () => {
  const answer = { list: [null, { pictures: ['a', null], note: null }], curve: [1, null, 3] }
  expect(withoutNullRows(answer)).toEqual({ list: [{ pictures: ['a'], note: null }], curve: [1, null, 3] })
})

it('completes addresses without a protocol, and no other text', () => {
  const others = ['//', '// host.cn/a', '//注释/a', '//host/a', '//img.host.cn/a 复制', '/app/a.png', 'http://a.cn/b']
  expect(withoutNullRows({ image: '//img.host.cn/a.png', images: ['//img.host.cn/b'], others })).toEqual({
    image: 'https://img.host.cn/a.png',
    images: ['https://img.host.cn/b'],
    others,
  })
})
