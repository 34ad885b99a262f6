import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { useCloudBillStore } from '@/store/modules/cloudBill'
import { instantGateway } from '../../../../../test/instantGateway'
import { lanVerification } from './lanVerification'

const phone = vi.hoisted(() => ({ log: [] as string[], started: Promise.resolve() }))
vi.mock('@/platform/lanServer', () => ({
  async startLanServer() {
    await phone.started
    phone.log.push('started')
    return { ip: '192.168.1.2', port: 8050 }
  },
  stopLanServer: async () => void phone.log.push('stopped'),
  setLanToken: async (token: string) => void phone.log.push(`token "${token}"`),
}))

let gateway: ReturnType<typeof instantGateway>
beforeEach(() => {
  gateway = instantGateway()
  phone.log = []
  useCloudBillStore().device = { deviceId: 7 }
})
const reports = () => gateway.take('getverifytoken').map(({ body }) => body)

it('reports the address at most three times per code, and stops when it gets a token', async () => {
  const lan = lanVerification()
  lan.begin()
  await flushPromises()
  for (let n = 0; n < 4; n++) lan.report('u')
  await flushPromises()
  expect(reports()).toEqual(Array(3).fill({ uuid: 'u', ip: '192.168.1.2', port: 8050, deviceId: 7 }))

  gateway.answers = { getverifytoken: { token: 'T' } }
  lan.begin()
  await flushPromises()
  lan.report('u')
  await flushPromises()
  lan.report('u')
  expect(reports()).toHaveLength(1)
  expect(phone.log).toEqual(['token ""', 'started', 'token ""', 'token "T"'])
})

it('stops a server that was still starting, and ignores a late token for an earlier code', async () => {
  let start = () => {}
  phone.started = new Promise((done) => {
    start = done
  })
  const lan = lanVerification()
  lan.begin()
  await flushPromises()
  lan.end()
  start()
  await flushPromises()
  expect(phone.log).toEqual(['token ""', 'started', 'stopped'])

  lan.begin()
  await flushPromises()
  gateway.answers = { getverifytoken: { token: 'T' } }
  lan.report('u')
  lan.begin()
  await flushPromises()
  expect(phone.log).not.toContain('token "T"')
})
