import { expect, it, vi } from 'vitest'
import { saveImageToAlbum } from './native'

const phone = vi.hoisted(() => ({ writable: '', folders: [] as string[], saved: [] as string[] }))
const storage = '/storage/emulated/0'
const make = async (folder: string) => {
  if (phone.folders.includes(folder) || !folder.startsWith(phone.writable))
    throw new Error('The folder can not be created')
  phone.folders.push(folder)
}
vi.mock('../shell', async (original) => ({ ...(await original<typeof import('../shell')>()), inShell: () => true }))
vi.mock('@capacitor/filesystem', () => ({
  Directory: {},
  Filesystem: { mkdir: ({ path }: { path: string }) => make(`${storage}/${path}`) },
}))
vi.mock('@capacitor-community/media', () => ({
  Media: {
    getAlbumsPath: async () => ({ path: `${storage}/Android/media/app.lizhou` }),
    createAlbum: ({ name }: { name: string }) => make(`${storage}/Android/media/app.lizhou/${name}`),
    async savePhoto({ albumIdentifier }: { albumIdentifier: string }) {
      if (!phone.folders.includes(albumIdentifier)) throw new Error('Album identifier does not exist')
      phone.saved.push(albumIdentifier)
    },
  },
}))

it.each([
  ['into a permanent folder from Android 11 on', storage, `${storage}/Pictures/栗舟`],
  [
    'into the app’s own folder on older versions',
    `${storage}/Android/media`,
    `${storage}/Android/media/app.lizhou/栗舟`,
  ],
])('saves pictures %s', async (_, writable, folder) => {
  Object.assign(phone, { writable, folders: [], saved: [] })
  await saveImageToAlbum('file:///a.jpg')
  await saveImageToAlbum('file:///b.jpg')
  expect(phone.saved).toEqual([folder, folder])
})
