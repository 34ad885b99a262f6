import { Share } from '@capacitor/share'
import { toFileUrl } from '../files'
import { shellSystem } from '../shell'
import { Unavailable } from '../unavailable'
import type { ShareContract } from '.'
import { ImageShare } from './plugin'

const receivers = {
  wechat: {
    packageName: 'com.tencent.mm',
    className: 'com.tencent.mm.ui.tools.ShareImgUI',
    chooserTitle: '分享到微信好友',
  },
  qq: { packageName: 'com.tencent.mobileqq', className: 'com.tencent.mobileqq.activity.JumpActivity' },
}

export const shareBySystem: ShareContract['shareBySystem'] = async ({ title, text, href, files = [] }) => {
  const paths = await Promise.all(files.map(toFileUrl))
  try {
    await Share.share({ title, text, url: href, files: paths.length ? paths : undefined })
  } catch (error) {
    if (!/cancel/i.test((error as Error).message)) throw error
  }
}

export const shareImagesTo: ShareContract['shareImagesTo'] = async (app, paths) => {
  if (shellSystem() !== 'android') throw new Unavailable('Sharing pictures with a single app')
  await ImageShare.shareImages({ paths: await Promise.all(paths.map(toFileUrl)), ...receivers[app] })
}
