import { Filesystem } from '@capacitor/filesystem'
import { fromBase64 } from '../base64'
import { inShell } from '../shell'
import { toFileUrl } from '.'

/** Reads the content of a file that `download` has created. */
export async function readFile(path: string): Promise<Uint8Array<ArrayBuffer>> {
  if (!inShell()) {
    const response = await fetch(path)
    return new Uint8Array(await response.arrayBuffer())
  }
  const { data } = await Filesystem.readFile({ path: await toFileUrl(path) })
  if (data instanceof Blob) return new Uint8Array(await data.arrayBuffer())
  return fromBase64(data)
}
