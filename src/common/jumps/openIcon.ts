import type { ChannelIcon, JumpAction } from '@/base/jumpAction'
import { get } from '@/common/service/client'
import { whileLoading } from '@/common/taps/whileLoading'
import { nav } from '@/router'
import { useUserStore } from '@/store/modules/user'
import { jumpByType } from './jumpByType'
import { openWebPage } from './openWebPage'

/**
 * Icons and messages of this name open Vipshop's start page, with the user's own promotion. Their
 * other fields don't matter.
 */
const vipshopName = '唯品会'

const queryLandingPage = () => get<{ url?: string } | null>('/api/roz/wph/queryLandingPage')

/**
 * Resolves with a function that opens what an icon or a message leads to. If the user has to authorise Vipshop first,
 * the page for that opens, and this resolves with undefined.
 */
export async function findTarget(target: JumpAction): Promise<(() => Promise<unknown>) | undefined> {
  if (target.name !== vipshopName) return () => jumpByType(target)
  if (!(await useUserStore().ensureAuthorised('VIP'))) return
  const { data } = await whileLoading(queryLandingPage)
  return () => openWebPage({ url: data?.url ?? '', title: vipshopName })
}

/** Opens what an icon or a message leads to. */
export async function openTarget(target: JumpAction): Promise<void> {
  const open = await findTarget(target)
  await open?.()
}

/**
 * Opens an icon of a grid. With `opensBox`, a box with the icons of `popWinList` opens above the page. Reports identify
 * the box by `iconId`, or else by its title.
 */
export async function openIcon(
  icon: ChannelIcon,
  opensBox: boolean,
  names?: { iconId: number | null; iconName: string },
): Promise<void> {
  if (!opensBox || icon.name === vipshopName) return openTarget(icon)
  const { popWinBackground: imageUrl, popWinTitle: title, popWinList } = icon
  const data = JSON.stringify({ imageUrl, title, popWinList, ...names })
  await nav.push('/pages/full-screen/box', { data }, { animation: 'fade-in' })
}
