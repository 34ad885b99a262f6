import { expect, test } from 'vitest'
import { followLostTouches } from './lostTouches'

test('each of two fingers is heard of once, also when what one came down on is gone', () => {
  followLostTouches()
  document.body.innerHTML = '<main><i></i><b></b></main>'
  const [first, second] = document.querySelectorAll('i, b')
  const heard: unknown[] = []
  addEventListener('touchmove', ({ target }) => heard.push((target as Element).tagName))
  const tell = (type: string, ...touched: (Element | undefined)[]) => {
    for (const it of touched) it!.dispatchEvent(new Event(type, { bubbles: true }))
  }
  tell('touchstart', first, second)
  tell('touchmove', first, second)
  first!.remove()
  tell('touchmove', first, second)
  expect(heard).toEqual(['I', 'B', 'MAIN', 'B'])
})
