import { get } from '@/common/service/client'
import { whileLoading } from '@/common/taps/whileLoading'
import { useUserStore } from '@/store/modules/user'
import { openWebPage, type WebViewParams } from './openWebPage'

const queryLandingPage = () => get<{ url?: string } | null>('/api/roz/wph/queryLandingPage')

/** Vipshop's own start page, with the user's promotion. Nothing where he has to authorise Vipshop first: the page for that opens. */
export async function findVipshop(): Promise<WebViewParams | undefined> {
  if (!(await useUserStore().isAuthorised('VIP'))) return
  const { data } = await whileLoading(queryLandingPage)
  return { url: data?.url ?? '', title: '唯品会' }
}

/** Opens it, as icons and messages named "唯品会" do. */
export async function openVipshop(): Promise<void> {
  const page = await findVipshop()
  if (page) await openWebPage(page)
}
