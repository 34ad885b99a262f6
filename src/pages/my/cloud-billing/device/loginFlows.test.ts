import { beforeEach, expect, it, vi } from 'vitest'
import { instantGateway } from '../../../../../test/instantGateway'
import { relayFlow, serverFlow } from './loginFlows'

vi.mock('@/platform/http/bytes', () => ({ postBytes: async (_: string, bytes: string) => `answer to ${bytes}` }))

let gateway: ReturnType<typeof instantGateway>
beforeEach(() => {
  gateway = instantGateway()
})

const code = { cloudLoginQrcode: { uuid: 'u', qrcode: 'picture' } }
const flows = {
  server: { flow: serverFlow(undefined), first: 'getloginqrcode', push: 'pushloginurl' },
  relay: { flow: relayFlow(), first: 'getCloudLoginQrcode', push: 'pushMobile' },
}

it.each<[keyof typeof flows, string, push: object, login: unknown]>([
  ['server', 'waits for the phone that logged in last', { uuid: 'p', expiredTime: 60 }, { uuid: 'p' }],
  ['server', 'expires if the push has no uuid', { expiredTime: 60 }, 'expired'],
  ['server', 'gets a QR code if the push has expired', { uuid: 'p', expiredTime: -1 }, { uuid: 'u', image: 'picture' }],
  [
    'server',
    'gets a QR code if no phone can confirm',
    { uuid: 'p', expiredTime: 60, rltStatus: '20712' },
    { uuid: 'u', image: 'picture' },
  ],
  ['relay', 'waits for the phone that logged in last', { uuid: 'p' }, { uuid: 'p' }],
  ['relay', 'gets a QR code if the push has expired', { uuid: 'p', expiredTime: 0 }, { uuid: 'u', image: 'picture' }],
  ['relay', 'gets a QR code if no phone can confirm', { uuid: 'p', rltStatus: 20712 }, { uuid: 'u', image: 'picture' }],
])('the %s login %s', async (name, _, push, login) => {
  const { flow, first, push: pushPath } = flows[name]
  const offers = [{ pushMobile: true }, code]
  gateway.answers = {
    getWxCallParams: { step: 1, url: 'https://relay.example', body: 'b' },
    [first]: () => offers.shift(),
    [pushPath]: push,
  }
  expect(await flow.start(false)).toEqual(login)
  const forced = gateway.take<{ force_qrcode: boolean }>(first).map(({ body }) => body.force_qrcode)
  expect(forced).toEqual(offers.length ? [false] : [false, true])
})

it.each<[answer: object, result: unknown]>([
  [{ retStatus: '20711' }, 'again'],
  [{ retStatus: 2070, uin: '请稍后再试' }, { say: '请稍后再试' }],
  [{ retStatus: 0 }, 'done'],
])('the relay login handles the response %j to the last step', async (answer, result) => {
  gateway.answers = {
    getWxCallParams: { step: '4', url: 'https://relay.example', body: 'b', hash_data: 'h', key: 'k' },
    manualAuth: answer,
  }
  expect(await flows.relay.flow.confirm('u')).toEqual(result)
  expect(gateway.take('manualAuth')[0]?.body).toMatchObject({ body: 'answer to b', hash_data: 'h', key: 'k' })
})

it('the relay login restarts when the gateway requires it, without checking the status', async () => {
  gateway.answers = { getWxCallParams: { step: '-1' } }
  expect(await flows.relay.flow.check('u', false)).toBe('restart')
  expect(gateway.take('checkWechat')).toEqual([])
})
