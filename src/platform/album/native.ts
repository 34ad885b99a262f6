import { Directory, Filesystem } from '@capacitor/filesystem'
import { Media } from '@capacitor-community/media'
import { renameFile, toFileUrl } from '../files'
import { shellSystem } from '../shell'
import type { AlbumContract } from '.'

const albumName = '栗舟'
const album = `Pictures/${albumName}`

/** Android wants a folder that is there. Making one fails from the second time on, so whether it is there shows when it is written to. */
async function saveOnAndroid(into: typeof Media.savePhoto, path: string): Promise<void> {
  const ownFolder = (await Media.getAlbumsPath()).path
  await Filesystem.mkdir({ path: album, directory: Directory.ExternalStorage, recursive: true }).catch(() => {})
  try {
    await into({ path, albumIdentifier: ownFolder.replace(/Android\/media\/.*/, album) })
  } catch {
    // Up to Android 10 that takes a permission. The app's own folder takes none, but goes when the app is deleted.
    await Media.createAlbum({ name: albumName }).catch(() => {})
    await into({ path, albumIdentifier: `${ownFolder}/${albumName}` })
  }
}

async function save(into: typeof Media.savePhoto, path: string): Promise<void> {
  const file = await toFileUrl(path)
  if (shellSystem() === 'ios') await into({ path: file })
  else await saveOnAndroid(into, file)
}

export const saveImageToAlbum: AlbumContract['saveImageToAlbum'] = (path) => save(Media.savePhoto, path)

export const saveVideoToAlbum: AlbumContract['saveVideoToAlbum'] = async (path) => {
  // The album tells a video by its extension, which a downloaded one may lack.
  await save(Media.saveVideo, path.endsWith('.tmp') ? await renameFile(path, path.replace(/^.*\/|tmp$/g, '').concat('mp4')) : path)
}
