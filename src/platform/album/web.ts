import { saveFile } from '../outside'
import { standIns } from '../standIns'

/** A browser has no album: it downloads the file. */
const save = async (path: string): Promise<void> => {
  if (standIns.album === 'refuses') throw new Error('The album refuses')
  saveFile(path)
}

export { save as saveImageToAlbum, save as saveVideoToAlbum }
