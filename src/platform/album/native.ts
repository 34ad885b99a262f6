import { Directory, Filesystem } from '@capacitor/filesystem'
import { Media } from '@capacitor-community/media'
import { renameFile, toFileUrl } from '../files'
import { shellSystem } from '../shell'
import type { AlbumContract } from '.'

const albumName = '栗舟'
const album = `Pictures/${albumName}`

/**
 * Android only saves into an existing folder. Creating the folder fails if it exists, so only the attempt to
 * write shows whether it does.
 */
async function saveOnAndroid(saveMedia: typeof Media.savePhoto, path: string): Promise<void> {
  const ownFolder = (await Media.getAlbumsPath()).path
  await Filesystem.mkdir({ path: album, directory: Directory.ExternalStorage, recursive: true }).catch(() => {})
  try {
    await saveMedia({ path, albumIdentifier: ownFolder.replace(/Android\/media\/.*/, album) })
  } catch {
    // Up to Android 10 this needs a permission. The app's own folder needs none, but is deleted together with the app.
    await Media.createAlbum({ name: albumName }).catch(() => {})
    await saveMedia({ path, albumIdentifier: `${ownFolder}/${albumName}` })
  }
}

async function save(saveMedia: typeof Media.savePhoto, path: string): Promise<void> {
  const file = await toFileUrl(path)
  if (shellSystem() === 'ios') await saveMedia({ path: file })
  else await saveOnAndroid(saveMedia, file)
}

export const saveImageToAlbum: AlbumContract['saveImageToAlbum'] = (path) => save(Media.savePhoto, path)

export const saveVideoToAlbum: AlbumContract['saveVideoToAlbum'] = async (path) => {
  let video = path
  // The album recognises a video by its file extension, which a downloaded one may lack.
  if (path.endsWith('.tmp')) {
    const name = path.slice(path.lastIndexOf('/') + 1)
    video = await renameFile(path, name.replace(/tmp$/, 'mp4'))
  }
  await save(Media.saveVideo, video)
}
