import { expect, it, vi } from 'vitest'
import { download } from './native'

interface Transfer {
  url: string
  connectTimeout?: number
  readTimeout?: number
}
const phone = vi.hoisted(() => ({
  requests: [] as Transfer[],
  https: '',
  sendProgress: (_: object) => {},
}))
vi.mock('@capacitor/filesystem', () => ({
  Directory: {},
  Filesystem: { getUri: async () => ({ uri: 'file:///cache/1.mp4' }) },
}))
vi.mock('@capacitor/file-transfer', () => ({
  FileTransfer: {
    async addListener(_: string, listener: (status: object) => void) {
      phone.sendProgress = listener
      return { remove: async () => {} }
    },
    async downloadFile(transfer: Transfer) {
      phone.requests.push(transfer)
      if (transfer.url.startsWith('http:') || phone.https === 'responds') return
      if (phone.https === 'is interrupted') phone.sendProgress({ url: transfer.url, bytes: 1, contentLength: 2 })
      throw new Error('Failed to connect to server.')
    },
  },
}))

it.each([
  ['responds', 200, ['https://a.example/1.mp4']],
  ['does not respond', 200, ['https://a.example/1.mp4', 'http://a.example/1.mp4']],
  // With http it might receive the page of a redirect, and take that for the video.
  ['is interrupted', 'failed', ['https://a.example/1.mp4']],
])('on Android, when https %s, the download of an http URL ends with %s', async (https, outcome, urls) => {
  Object.assign(phone, { https, requests: [] })
  const ended = await download('http://a.example/1.mp4').then(
    ({ status }) => status,
    () => 'failed',
  )
  expect([ended, phone.requests.map(({ url }) => url)]).toEqual([outcome, urls])
  // The wait for a connection is short, but a transfer that has started may take as long as it needs.
  expect(phone.requests[0]).toMatchObject({ connectTimeout: 3000, readTimeout: undefined })
})
