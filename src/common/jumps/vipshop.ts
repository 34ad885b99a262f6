import { get } from '@/common/service/client'
import { whileLoading } from '@/common/taps/whileLoading'
import { useUserStore } from '@/store/modules/user'
import { openWebPage, type WebViewParams } from './openWebPage'

const queryLandingPage = () => get<{ url?: string } | null>('/api/roz/wph/queryLandingPage')

/**
 * Requests Vipshop's start page with the user's own promotion. If the user has to authorise Vipshop first, the page for that opens, and
 * this resolves with undefined.
 */
export async function findVipshop(): Promise<WebViewParams | undefined> {
  if (!(await useUserStore().ensureAuthorised('VIP'))) return
  const { data } = await whileLoading(queryLandingPage)
  return { url: data?.url ?? '', title: '唯品会' }
}

/** Opens Vipshop's start page. Icons and messages with the name "唯品会" do that. */
export async function openVipshop(): Promise<void> {
  const page = await findVipshop()
  if (page) await openWebPage(page)
}
