import { settings } from '@/base/settings'
import { box, type PosterNode, picture, qrCode, row, text } from '@/common/poster'
import { renderChecked } from '@/common/poster/checked'
import { loadPicture } from '@/common/poster/pictures'
import { shortLinkOf } from '@/common/poster/shortLink'
import { inviteCodeOf, type UserInfo } from '@/common/service/login'

const group = (name: string, ...numbers: number[]) => ({
  name,
  pictures: numbers.map((number) => `${settings.staticHost}/app/images/my/invite/banner_${number}.png`),
})
/** The pictures that users can send to their friends. */
export const inviteBannerGroups = [
  group('全部', 1, 2, 5, 6, 7, 8, 4, 9, 3, 13, 14, 15),
  group('活动', 1, 2, 5),
  group('平台', 6, 7, 8),
  group('引流', 4, 9, 3),
  group('外卖', 13, 14, 15),
  group('生活', 10, 12, 11),
]

/** Creates a short link to the login page, where friends sign up with the user's invitation code. */
export const inviteLink = (code: string): Promise<string> =>
  shortLinkOf({ pages: '/pages/login/index', invite_code: code || undefined, client: 'wexin' }, false)

export const inviteCopyText = (user: UserInfo, link: string): string =>
  [
    `${user.nickname ?? ''}邀请您加入栗舟，自动搜索淘宝天猫优惠券！先领券，再购物，更划算！`,
    '-------------',
    `下载链接：${link}`,
    '-------------',
    `注册填写邀请口令：${inviteCodeOf(user)}`,
  ].join('\n')

export interface InvitePosterInfo {
  image: string
  link: string
  code: string
}

const line = () => box({ width: 40, height: 1, background: '#222' })
/** The poster looks like its preview on the page: the codes are in front of the picture. */
const invitePoster = (image: HTMLImageElement, { link, code }: InvitePosterInfo): PosterNode =>
  box({ width: 750, height: 1334 }, [
    picture(image, { height: 1334, fit: 'cover' }),
    box({ at: { right: 0, bottom: 18, left: 0 }, align: 'center' }, [
      box({ width: 220, align: 'center', radius: 16, background: '#fff' }, [
        qrCode(link, { size: 200, border: 10 }),
        row({ margin: [6, 0, 8, 0], gap: 10, align: 'center' }, [
          line(),
          text('邀请码', { size: 24, color: '#222' }),
          line(),
        ]),
      ]),
      box({ height: 40, margin: [8, 0, 0, 0], padding: [0, 20], radius: 20, background: '#fff' }, [
        text(code, { size: 24, color: '#000', lineHeight: 40 / 24 }),
      ]),
    ]),
  ])

export const drawInvitePoster = (info: InvitePosterInfo): Promise<string> =>
  renderChecked(async () => {
    if (!info.link) throw new Error('POSTER_NO_QRCODE')
    return invitePoster(await loadPicture(info.image, { retries: 2 }), info)
  })
