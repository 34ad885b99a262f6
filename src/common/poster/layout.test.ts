import { expect, it } from 'vitest'
import { layOut, type Placed } from './layout'
import { box, picture, row, text } from './tree'

/** Every picture is twice as wide as it is high. */
const measures = { textWidth: (value: string) => value.length * 28, pictureShape: () => 0.5 }
const sizes = ({ children }: Placed) => children.map(({ x, width, height }) => [x, width, height])

it('gives a picture its own width unless it has to fill its box', () => {
  const logo = picture('/logo.png', { height: 40 })
  expect(sizes(layOut(row({ gap: 10 }, [logo, text('栗子', { grow: true })]), 300, measures))[0]).toEqual([0, 80, 40])
  expect(sizes(layOut(box({ align: 'center' }, [logo]), 300, measures))).toEqual([[110, 80, 40]])
  expect(sizes(layOut(box({}, [logo]), 300, measures))).toEqual([[0, 300, 40]])
})
