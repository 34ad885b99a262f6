import { Directory, Filesystem } from '@capacitor/filesystem'
import { Media } from '@capacitor-community/media'
import { renameFile, toFileUrl } from '../files'
import { shellSystem } from '../shell'
import type { AlbumContract } from '.'

const albumName = '栗舟'
const album = `Pictures/${albumName}`

/**
 * Android only saves into an existing folder. Creating the folder fails if it exists, so only the attempt to write shows whether it does.
 */
async function saveOnAndroid(into: typeof Media.savePhoto, path: string): Promise<void> {
  const ownFolder = (await Media.getAlbumsPath()).path
  await Filesystem.mkdir({ path: album, directory: Directory.ExternalStorage, recursive: true }).catch(() => {})
  try {
    await into({ path, albumIdentifier: ownFolder.replace(/Android\/media\/.*/, album) })
  } catch {
    // Up to Android 10 this needs a permission. The app's own folder needs none, but is deleted together with the app.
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
  // The album recognises a video by its file extension, which a downloaded one may lack.
  await save(Media.saveVideo, path.endsWith('.tmp') ? await renameFile(path, path.replace(/^.*\/|tmp$/g, '').concat('mp4')) : path)
}
