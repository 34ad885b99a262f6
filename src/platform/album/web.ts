import { saveFile } from '../outside'
import { standIns } from '../standIns'

/** Browsers have no album, so they download the file. */
const save = async (path: string): Promise<void> => {
  if (standIns.album === 'refuses') throw new Error('Access to the album was refused')
  saveFile(path)
}

export { save as saveImageToAlbum, save as saveVideoToAlbum }
