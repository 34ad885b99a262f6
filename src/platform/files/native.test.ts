import { expect, it, vi } from 'vitest'
import { download } from './native'

interface Transfer {
  url: string
  connectTimeout?: number
  readTimeout?: number
}
const phone = vi.hoisted(() => ({
  asked: [] as Transfer[],
  https: '',
  tell: (_: object) => {},
}))
vi.mock('@capacitor/filesystem', () => ({ Directory: {}, Filesystem: { getUri: async () => ({ uri: 'file:///cache/1.mp4' }) } }))
vi.mock('@capacitor/file-transfer', () => ({
  FileTransfer: {
    async addListener(_: string, listener: (status: object) => void) {
      phone.tell = listener
      return { remove: async () => {} }
    },
    async downloadFile(transfer: Transfer) {
      phone.asked.push(transfer)
      if (transfer.url.startsWith('http:') || phone.https === 'answers') return
      if (phone.https === 'breaks off') phone.tell({ url: transfer.url, bytes: 1, contentLength: 2 })
      throw new Error('Failed to connect to server.')
    },
  },
}))

it.each([
  ['answers', 200, ['https://a.example/1.mp4']],
  ['is unanswered', 200, ['https://a.example/1.mp4', 'http://a.example/1.mp4']],
  // By http it might get a redirect's page, and take that for the video.
  ['breaks off', 'failed', ['https://a.example/1.mp4']],
])('on Android, where https %s, an address by http ends as %s', async (https, outcome, urls) => {
  Object.assign(phone, { https, asked: [] })
  const ended = await download('http://a.example/1.mp4').then(
    ({ status }) => status,
    () => 'failed',
  )
  expect([ended, phone.asked.map(({ url }) => url)]).toEqual([outcome, urls])
  // Nobody waits long for who doesn't answer, and a transfer that has begun may take its time.
  expect(phone.asked[0]).toMatchObject({ connectTimeout: 3000, readTimeout: undefined })
})
