import { expect, it, vi } from 'vitest'
import { postBytes } from './bytes'

const phone = vi.hoisted(() => ({ answer: {} }))
vi.mock('@capacitor/core', async (original) => ({
  ...(await original<typeof import('@capacitor/core')>()),
  CapacitorHttp: { request: async () => phone.answer },
}))
vi.mock('../shell', async (original) => ({ ...(await original<typeof import('../shell')>()), inShell: () => true }))

it('on a phone, removes the line breaks that Android adds, and rejects for an HTTP error status', async () => {
  phone.answer = { status: 200, data: 'AAEC\nAwQF\n' }
  expect(await postBytes('https://relay.example', 'AA==', 1000)).toBe('AAECAwQF')
  phone.answer = { status: 502, data: 'Bad gateway' }
  await expect(postBytes('https://relay.example', 'AA==', 1000)).rejects.toThrow('502')
})
