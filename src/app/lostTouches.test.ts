import { expect, test } from 'vitest'
import { forwardLostTouches } from './lostTouches'

test('reports each move of two fingers once, even if the element below one of them was removed', () => {
  forwardLostTouches()
  document.body.innerHTML = '<main><i></i><b></b></main>'
  const [first, second] = document.querySelectorAll('i, b')
  const heard: unknown[] = []
  addEventListener('touchmove', ({ target }) => heard.push((target as Element).tagName))
  const dispatch = (type: string, ...touched: (Element | undefined)[]) => {
    for (const element of touched) element!.dispatchEvent(new Event(type, { bubbles: true }))
  }
  dispatch('touchstart', first, second)
  dispatch('touchmove', first, second)
  first!.remove()
  dispatch('touchmove', first, second)
  expect(heard).toEqual(['I', 'B', 'MAIN', 'B'])
})
