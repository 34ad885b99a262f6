import { expect, it, vi } from 'vitest'
import { pickPicture, pickPictures } from './native'

const files = vi.hoisted(() => new Set<string>())
vi.mock('../shell', async (original) => ({ ...(await original<typeof import('../shell')>()), inShell: () => true }))
vi.mock('@capacitor/filesystem', () => ({
  Directory: {},
  Filesystem: {
    async rename({ from, to }: { from: string; to: string }) {
      if (!files.delete(from)) throw new Error('The file does not exist')
      files.add(to)
    },
  },
}))
vi.mock('@capacitor/camera', () => {
  const pick = (name: string) => {
    const path = `file:///cache/${name}`
    files.add(path)
    return { path }
  }
  return {
    CameraResultType: {},
    CameraSource: {},
    Camera: {
      getPhoto: async () => pick('image%3A33.1.jpeg'),
      pickImages: async () => ({ photos: [pick('image%3A34.2.jpeg'), pick('35.3.jpeg')] }),
    },
  }
})

it('gives picked pictures plain file names, by which all functions find them', async () => {
  const paths = [await pickPicture('album'), ...(await pickPictures(2, () => {}))]
  expect(paths.filter((path) => path?.includes('%'))).toEqual([])
  expect(new Set(paths)).toEqual(files)
})
