import { expect, it, vi } from 'vitest'
import { setLanToken, startLanServer, stopLanServer } from '.'

const server = vi.hoisted(() => ({ say: (_: { line: string }) => {} }))
vi.mock('./plugin', () => ({
  LanServer: {
    addListener: async (_: string, listener: typeof server.say) => {
      server.say = listener
    },
    startServerByJs: async () => ({ port: 8050 }),
    getLanIPByJs: async () => ({ ip: '192.168.1.2' }),
    setTokenByJs: async () => {},
    stopServerByJs: async () => {},
  },
}))

it('writes no tokens into the log, not even those that are no longer valid', async () => {
  const log = vi.spyOn(console, 'debug').mockImplementation(() => {})
  await startLanServer()
  await setLanToken('secret')
  server.say({ line: 'checks secret' })
  await setLanToken('')
  server.say({ line: 'forgot secret' })
  await stopLanServer()
  server.say({ line: 'ended secret' })
  expect(log.mock.calls.map(([, line]) => line)).toEqual(['checks …', 'forgot …', 'ended …'])
})
