import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { ref } from 'vue'
import { connectSession } from '@/app/session'
import { storage } from '@/platform/storage'
import { nav } from '@/router'
import { usePopupStore } from '@/store/modules/popup'
import { sample } from '../../../gateway/state'
import { signIn } from '../../../test/openPage'
import { parseGuideConfig } from './guideConfig'
import { findGuideElement, guidePlaces, scrollIntoPlace } from './guidePlaces'
import { useHomeGuide } from './homeGuide'

const search = { selector: ' #search ', imageWidth: '120', imageHeight: 'auto' }

it.each<[string, object, object]>([
  [
    'flags written as numbers or texts',
    { enable: '1', allowSkip: 'true', steps: [search] },
    { enable: true, allowSkip: true },
  ],
  [
    'a guide without steps',
    { enable: 1, steps: [{ guideMessage: '你好' }, { anchor: 'lost' }, null] },
    { enable: false, steps: [] },
  ],
  ['`once` without a key', { once: '1' }, { once: false }],
  ['a key without `once`', { onceKey: ' seen ' }, { once: true, onceKey: 'seen' }],
  ['a key with `once` switched off', { onceKey: 'seen', once: 0 }, { once: false, onceKey: 'seen' }],
  [
    'anchors in a list',
    { anchors: [{ key: 'a', selector: '#a' }, null], steps: [{ anchor: 'a' }] },
    { steps: [expect.objectContaining({ selector: '#a' })] },
  ],
  [
    'anchors in a record',
    { anchors: { a: '#a' }, steps: [{ anchor: ' a ' }] },
    { steps: [expect.objectContaining({ selector: '#a' })] },
  ],
  [
    'lengths',
    { steps: [search] },
    { steps: [expect.objectContaining({ selector: '#search', imageWidth: 120, imageHeight: undefined })] },
  ],
])('parses %s', (_name, written, expected) => {
  expect(parseGuideConfig(JSON.stringify(written))).toMatchObject(expected)
  expect(parseGuideConfig(written)).toMatchObject(expected)
})

it('finds the element of a step by its selector', () => {
  document.body.innerHTML = '<ul><li id="a"></li></ul><ul><li id="b"></li><li id="c"></li><li id="d"></li></ul>'
  const found = ['li:nth-child(3)', 'li', 'li:nth-child(9)', 'li[', 'ul >'].map(
    (selector) => findGuideElement(document, selector)?.id,
  )
  expect(found).toEqual(['c', 'a', undefined, undefined, undefined])
})

it.each([
  ['below the element', { top: 300, height: 100 }, { message: 410, next: 520, skip: 262 }],
  ['above an element near the bottom', { top: 650, height: 100 }, { message: 578, next: 518, skip: 612 }],
  ['below an element next to the status bar', { top: 60, height: 40 }, { message: 110, next: 220, skip: 108 }],
  ['inside an element as tall as the screen', { top: 60, height: 780 }, { message: 115, next: 55, skip: 99 }],
])('places the texts %s', (_name, { top, height }, expected) => {
  const insets = { top: 47, right: 0, bottom: 34, left: 0 }
  const step = parseGuideConfig({ steps: [search] }).steps[0]!
  const places = guidePlaces(
    { left: 10, top, width: 370, height },
    step,
    { width: 390, height: 844 },
    { width: 64, height: 30 },
    insets,
  )
  expect({ message: places.message.top, next: places.next.top, skip: places.skip.top }).toEqual(expected)
  expect(places.skip.left).toBe(308)
})

it('scrolls only when there is too little space around the element', () => {
  const distances = [
    { top: 88, height: 100 },
    { top: 700, height: 100 },
    { top: 20, height: 100 },
    { top: 200, height: 900 },
  ].map((box) => scrollIntoPlace({ left: 0, width: 1, ...box }, 844, 84))
  expect(distances).toEqual([0, 156, -68, 112])
})

const once = { enable: 1, onceKey: 'seen', steps: [search] }

/**
 * Whether the home page's popups have started. Only valid while no guide shows, because the guide sets the same flag.
 */
const havePopupsStarted = () => usePopupStore().homePopupIsInit

beforeEach(async () => {
  connectSession()
  localStorage.clear()
  sample.set({
    guide: true,
    parameters: { 'app.home.guide.config': once },
    popups: [
      {
        id: 1,
        imgUrl: '/sample/banner/fire.svg?text=1',
        showPosition: 0,
        showCount: 1,
        timeMode: 1,
        startTime: 0,
        endTime: 23,
      },
    ],
  })
  await nav.relaunch('/pages/home/index')
})

const icons = ref([{}])
const home = () => useHomeGuide({ isFirst: ref(false), swiperList: icons })

it('shows the guide to a new user once, and no popups meanwhile', async () => {
  const { guide, tryStartHomeGuideOrPopup, onGuideFinish } = home()
  expect(await Promise.all([tryStartHomeGuideOrPopup(), tryStartHomeGuideOrPopup()])).toEqual([true, true])
  expect(guide.value?.steps).toHaveLength(1)
  onGuideFinish()
  expect([guide.value, storage.get('seen'), await tryStartHomeGuideOrPopup()]).toEqual([undefined, '1', false])
  await flushPromises()
  expect(nav.topRoute()).toBe('pages/home/index')
})

it.each<[string, () => void, boolean]>([
  ['when the guide is switched off', () => sample.set({ guide: false }), false],
  ['when the guide has been seen', () => storage.set('seen', '1'), true],
  ['for a signed-in user', signIn, true],
  ['for a user who signs in before the guide starts', () => setTimeout(signIn, 200), true],
])('opens the popups instead of the guide %s', async (_name, prepare, isSeen) => {
  prepare()
  const { guide, tryStartHomeGuideOrPopup } = home()
  expect([await tryStartHomeGuideOrPopup(), guide.value, havePopupsStarted()]).toEqual([false, undefined, true])
  expect(storage.get('seen')).toBe(isSeen ? '1' : undefined)
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/full-screen/popup'))
})

it('waits for the user to return if they leave before the guide starts', async () => {
  const { guide, tryStartHomeGuideOrPopup } = home()
  const started = tryStartHomeGuideOrPopup()
  await nav.push('/pages/home/search')
  expect([await started, guide.value, havePopupsStarted()]).toEqual([false, undefined, false])
  await nav.back()
  expect(await tryStartHomeGuideOrPopup()).toBe(true)
})
