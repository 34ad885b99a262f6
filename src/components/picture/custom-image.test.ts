import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { previewState } from '@/router/picturePreview'
import CustomImage from './custom-image.vue'

/**
 * What the fake `IntersectionObserver` below observes. The tests say with `setOnScreen` whether an
 * element is on the screen.
 */
const observed = new Set<Element>()
let report: (entries: object[]) => void
vi.stubGlobal(
  'IntersectionObserver',
  class {
    constructor(callback: typeof report) {
      report = callback
    }
    observe = (box: Element) => observed.add(box)
    unobserve = (box: Element) => observed.delete(box)
  },
)
const setOnScreen = (target: Element, isIntersecting: boolean) =>
  report([{ target, isIntersecting, intersectionRatio: 0 }])

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

const src = 'https://x.example/1.png'
const waiting = 'the placeholder'
const failed = '/static/images/icon/error.png'
const show = (props: object) => {
  const image = mount(CustomImage, { props })
  const pictures = () => image.findAll('img, .waiting').map((picture) => picture.attributes('src') ?? waiting)
  return { image, pictures }
}

test('loads its picture when it comes near the screen', async () => {
  const { image, pictures } = show({ src })
  setOnScreen(image.element, false)
  await vi.advanceTimersByTimeAsync(10_000)
  expect(pictures()).toEqual([waiting])

  setOnScreen(image.element, true)
  await vi.advanceTimersByTimeAsync(0)
  expect(pictures()).toEqual([src, waiting])
  expect(observed).not.toContain(image.element)

  await image.get('img').trigger('load')
  expect(pictures()).toEqual([src])
  expect(image.emitted('load')).toHaveLength(1)
})

test('loads its picture after three seconds if the observer reports nothing', async () => {
  const { pictures } = show({ src })
  await vi.advanceTimersByTimeAsync(2900)
  expect(pictures()).toEqual([waiting])
  await vi.advanceTimersByTimeAsync(200)
  expect(pictures()).toEqual([src, waiting])
})

test('shows the error picture without an address, and loads lazily once it has one', async () => {
  const { image, pictures } = show({ src: '  ' })
  expect(pictures()).toEqual([failed])
  await image.setProps({ src })
  expect(pictures()).toEqual([waiting])
  setOnScreen(image.element, true)
  await vi.advanceTimersByTimeAsync(0)
  await image.get('img').trigger('error')
  expect(pictures()).toEqual([src, failed])
  expect(image.emitted('error')).toHaveLength(1)
})

test('stops observing its element when it is unmounted', () => {
  const { image } = show({ src })
  expect(observed).toContain(image.element)
  image.unmount()
  expect(observed.size + vi.getTimerCount()).toBe(0)
})

test.each([
  [{ width: 160 }, 'width: 160px'],
  [{ width: '160' }, 'width: 160px'],
  [{ width: '160rpx' }, 'width: calc(160 * var(--rpx))'],
  [{ width: 'auto' }, 'width: auto'],
  [{ shape: 'circle', radius: 8 }, 'border-radius: 50%'],
])('turns the props %j into the style "%s"', (props, style) => {
  expect(show(props).image.attributes('style')).toContain(style)
})

test.each([
  [{ width: 100, height: 80 }, '20px'],
  [{ width: '400rpx', height: 'auto' }, '45px'],
  [{ width: 400, height: 400, iconSize: 32 }, '32px'],
])('with the props %j, shows an error icon of %s', (props, size) => {
  expect(
    show({ ...props, errorIcon: 'photo-fail' })
      .image.get('.van-icon')
      .attributes('style'),
  ).toContain(`font-size: ${size}`)
})

const other = 'https://x.example/2.png'
test.each([
  [[], [src], 0],
  [[other, src], [other, src], 1],
  [[other], [other], 0],
])('with the preview list %j, a tap opens a preview of %j', async (previewList, urls, start) => {
  previewState.show = false
  await show({ src, preview: true, previewList }).image.trigger('click')
  await vi.waitFor(() => expect(previewState).toMatchObject({ show: true, urls, start }))
})
