import { openElsewhere } from '../outside'
import { standIns } from '../standIns'
import type { QqPlugin } from './plugin'

export const share: QqPlugin['share'] = async (options) => {
  if (standIns.share === 'fails') throw new Error('The share failed')
  openElsewhere(`mqqapi://share?${new URLSearchParams(Object.entries(options))}`)
}
