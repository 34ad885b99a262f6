import { Media } from '@capacitor-community/media'
import { renameFile, toFileUrl } from '../files'
import { shellSystem } from '../shell'
import type { AlbumContract } from '.'

const albumName = '栗舟'

/** Android saves into a named album, which has to be there; iOS into the photo library. */
const albumIdentifier = async (): Promise<string | undefined> => {
  if (shellSystem() === 'ios') return undefined
  const { path } = await Media.getAlbumsPath()
  // Fails from the second time on. Whether the album is there shows when it is written to.
  await Media.createAlbum({ name: albumName }).catch(() => {})
  return `${path}/${albumName}`
}

export const saveImageToAlbum: AlbumContract['saveImageToAlbum'] = async (path) => {
  const { filePath } = await Media.savePhoto({ path: await toFileUrl(path), albumIdentifier: await albumIdentifier() })
  return filePath && `file://${filePath}`
}

export const saveVideoToAlbum: AlbumContract['saveVideoToAlbum'] = async (path) => {
  // The album tells a video by its extension, which a downloaded one may lack.
  const video = path.endsWith('.tmp') ? await renameFile(path, path.replace(/^.*\/|tmp$/g, '').concat('mp4')) : path
  const { filePath } = await Media.saveVideo({ path: await toFileUrl(video), albumIdentifier: await albumIdentifier() })
  return filePath && `file://${filePath}`
}
