import { openElsewhere } from '../outside'
import { standIns } from '../standIns'
import { Unavailable } from '../unavailable'
import type { ShareContract, SystemShare } from '.'

const describe = ({ title = '', text = '', href = '', files = [] }: SystemShare): string =>
  new URLSearchParams([
    ['title', title],
    ['text', text],
    ['href', href],
    ...files.map((file) => ['file', file]),
  ]).toString()

export const shareBySystem: ShareContract['shareBySystem'] = async (options) => {
  if (standIns.share === 'fails') throw new Error('The share failed')
  const { title, text, href: url, files } = options
  if (!navigator.share || files?.length) return openElsewhere(`share://system?${describe(options)}`)
  try {
    await navigator.share({ title, text, url })
  } catch (error) {
    if ((error as Error).name !== 'AbortError') throw error
  }
}

export const shareImagesTo: ShareContract['shareImagesTo'] = async (app, files) => {
  if (standIns.system !== 'android') throw new Unavailable('Sharing pictures with a single app')
  if (standIns.share === 'fails') throw new Error('The share failed')
  openElsewhere(`share://${app}?${describe({ files })}`)
}
