import { beforeEach, expect, it } from 'vitest'
import { connectSession } from '@/app/session'
import { sample } from '../../../gateway/state'
import { signIn } from '../../../test/openPage'
import { watchRequest } from '../../../test/watchRequest'
import {
  applyVenueConversion,
  ensureVenueConverted,
  fetchVenueActivity,
  type VenueData,
  type VenueItem,
  venueCopyText,
} from './venueConversion'

const conversion = '/api/convertLink/platformLinkConversion'
beforeEach(() => {
  connectSession()
  signIn()
})

it.each([
  ['TAOBAO', 'https://a', '￥code￥', '￥code￥'],
  ['TAOBAO', 'https://a', null, 'https://a'],
  ['JD', 'https://a', '!code!', 'https://a'],
  ['MEITUAN', 'https://a', 'code', 'https://a'],
  ['MEITUAN', '打开美团', 'code', 'code'],
  ['MEITUAN', null, 'code', 'code'],
])(
  'returns the text to copy for %s with the URL %s and the command %s: %s',
  (platform, convertedUrl, convertedCode, text) => {
    expect(venueCopyText(platform, { convertedUrl, convertedCode } as object)).toBe(text)
  },
)

it.each<[VenueItem, number | string | undefined]>([
  // The expected id is the one in the response, not the requested one: for an unknown activity the sample
  // gateway returns its first one.
  [{ itemValue: '{"functionType":1,"functionId":"999"}' }, 1],
  [{ itemValue: { functionType: 9, functionId: '12' } }, 12],
  [{ itemValue: '{"functionType":9,"functionId":"a"}', route: '/pages/life/transfer?source=a&id=13' }, '13'],
  [{ itemValue: '{"route":"/pages/life/transfer?id=14"}' }, '14'],
  [{ itemValue: 'none', route: '/pages/life/transfer?userid=14' }, undefined],
])('finds the activity of %o', async (item, id) => {
  const requests = watchRequest('/api/allianceActivity/getActivityDetailV2')
  await fetchVenueActivity(item)
  expect(requests()).toEqual(id ? [{ channel: 0, id }] : [])
})

const venues = [{ itemKey: 7, route: '/pages/life/transfer?id=12' }]
const plain = {
  venueKey: 7,
  allianceType: 'JD',
  venueConverted: false,
  convertedUrl: expect.stringMatching(/JD\/venue11$/),
}

it('gives a venue the user’s own link, and converts it only once', async () => {
  const converted = watchRequest(conversion)
  const data: VenueData = { venueKey: '7' }
  expect(await ensureVenueConverted({ data }, venues, () => true)).toBeUndefined()
  expect(data).toMatchObject({
    venueKey: 7,
    allianceType: 'JD',
    venueConverted: true,
    jdCommand: expect.stringMatching(/^!.+!$/),
  })
  expect(data.template_button_copy_content).toBe(data.convertedUrl)
  await ensureVenueConverted({ data }, venues, () => true)
  expect(converted()).toHaveLength(1)

  const own = { ...data }
  applyVenueConversion(data, { allianceType: 'VIP', activityUrl: 'https://plain' })
  expect(data).toEqual({ ...own, allianceType: 'VIP' })
})

it('keeps the plain link when the user may not have their own or it fails to load', async () => {
  const refused: VenueData = { itemKey: 7 }
  expect(await ensureVenueConverted({ data: refused }, venues, () => false)).toBeUndefined()
  expect(refused).toMatchObject(plain)

  sample.set({ failures: { [conversion]: 500 } })
  const failed: VenueData = { venueKey: 7 }
  expect(await ensureVenueConverted({ data: failed }, venues, () => true)).toBe('exclusive-fail')
  expect(failed).toMatchObject(plain)
})
