import { platformAuthFields } from '@/base/platformAuth'
import { settings } from '@/base/settings'
import { box, picture, qrCode, renderPoster, row, text } from '@/common/poster'
import { createRequestQueue } from '@/common/requests/createRequestQueue'
import { getMallConfig, type MallConfig } from '@/common/service/account'
import { post, query } from '@/common/service/client'
import type { UserInfo } from '@/common/service/login'
import type { ShareInfo } from '@/components/share/targets'

/** The owner of a mall. Any other fields of the response are passed on to the share panel. */
export interface MallInfo {
  avatar?: string
  nickname?: string
}
export const queryMallInfo = () => query<MallInfo>('/api/personalMall/queryMallInfo')

const saves = createRequestQueue()
export const saveMallConfig = (config: Required<MallConfig>) =>
  saves.add(() => post('/api/personalMall/saveMallConfig', config))
/**
 * Waits for a running save first. Otherwise the form would show the old settings, and could later
 * replace the new ones with them.
 */
export async function readMallConfig(): Promise<MallConfig> {
  await saves.ended()
  return (await getMallConfig()).data ?? {}
}

/** A mall sells goods from all of these platforms, so its owner must have authorised each of them. */
export const hasMall = (user: UserInfo): boolean =>
  Object.values(platformAuthFields).every((field) => Number(user[field!]) > 0)

export type MallShareInfo = MallInfo & ShareInfo & { title: string; href: string }

export const mallShareInfo = (
  info: MallInfo | null | undefined,
  config: MallConfig | null | undefined,
  user: UserInfo,
  href: string,
): MallShareInfo => ({
  ...info,
  title: config?.mallTitle || `${user.nickname ?? ''}的店铺`,
  summary: '来我的商城看看吧，购物享优惠哦~',
  linkImage: info?.avatar || user.avatar,
  href,
})

const mallPoster = ({ avatar, title, href }: MallShareInfo) =>
  box({ width: 750, height: 1334, background: '#fff' }, [
    picture(`${settings.staticHost}/app/images/my/store/poster_bg.png`, {
      at: { top: 0, right: 0, bottom: 0, left: 0 },
      required: true,
    }),
    row({ at: { right: 30, bottom: 18, left: 30 }, padding: 20, radius: 20, align: 'center', background: '#fff' }, [
      box({ grow: true }, [
        row({ align: 'center', gap: 12 }, [
          picture(avatar || '/static/images/common/default-avatar.png', { width: 66, height: 66, radius: 33 }),
          text(title, { width: 340, lines: 1 }),
        ]),
        text('来我的商城看看吧，购物', { bold: true, margin: [14, 0, 0, 0] }),
        text('享优惠哦', { bold: true }),
        row(
          {
            width: 220,
            height: 56,
            margin: [14, 0, 0, 0],
            radius: 28,
            align: 'center',
            justify: 'center',
            background: '#FFF0F5',
          },
          [
            picture('/static/images/common/fingerprint.png', { width: 44, height: 44 }),
            text('长按识别二维码', { size: 24 }),
          ],
        ),
      ]),
      qrCode(href, { size: 210, border: 10 }),
    ]),
  ])
export const drawMallPoster = async (info: MallShareInfo): Promise<string> =>
  (await renderPoster(mallPoster(info))).path
