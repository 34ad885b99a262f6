import { isWebAddress } from '@/base/webAddress'
import { writePicture } from '@/platform/files'

/** Web pages name media of the web, never a file of the phone: nor by the address under which the app shows its files. */
export function webMedia(address: string): string {
  if (!isWebAddress(address) || address.includes('/_capacitor_')) throw new Error('A web page may only hand over what lies on the web')
  return address
}

/** A picture that a web page hands over by its address or as data, which becomes a file. */
export const webPicture = async (picture: string): Promise<string> =>
  /^data:image/i.test(picture) ? writePicture(picture) : webMedia(picture)
