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
  ['server', 'waits for the last phone', { uuid: 'p', expiredTime: 60 }, { uuid: 'p' }],
  ['server', 'has no login to wait for', { expiredTime: 60 }, 'expired'],
  ['server', 'gets a code where the push is over', { uuid: 'p', expiredTime: -1 }, { uuid: 'u', image: 'picture' }],
  ['server', 'gets a code where the phone is gone', { uuid: 'p', expiredTime: 60, rltStatus: '20712' }, { uuid: 'u', image: 'picture' }],
  ['relay', 'waits for the last phone', { uuid: 'p' }, { uuid: 'p' }],
  ['relay', 'gets a code where the push is over', { uuid: 'p', expiredTime: 0 }, { uuid: 'u', image: 'picture' }],
  ['relay', 'gets a code where the phone is gone', { uuid: 'p', rltStatus: 20712 }, { uuid: 'u', image: 'picture' }],
])('%s: %s', async (name, _, push, login) => {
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
])('relay: the last step answered with %j', async (answer, result) => {
  gateway.answers = {
    getWxCallParams: { step: '4', url: 'https://relay.example', body: 'b', hash_data: 'h', key: 'k' },
    manualAuth: answer,
  }
  expect(await flows.relay.flow.confirm('u')).toEqual(result)
  expect(gateway.take('manualAuth')[0]?.body).toMatchObject({ body: 'answer to b', hash_data: 'h', key: 'k' })
})

it('relay: begins again where the gateway says so, and relays nothing', async () => {
  gateway.answers = { getWxCallParams: { step: '-1' } }
  expect(await flows.relay.flow.check('u', false)).toBe('restart')
  expect(gateway.take('checkWechat')).toEqual([])
})
