import { settings } from '@/base/settings'
import { systemNotice } from '@/components/web/systemNotice'
import type { WebProtocol } from '@/components/web/webMessages'
import { webPageAt } from '@/components/web/webPageAddress'

/** What the page at this address, which checks a person's identity, may ask for. It runs and saves nothing in the app. */
export const identityCheck = (address: string): WebProtocol => ({
  origins: () => [address, ...settings.identityCheckSites].flatMap((site) => webPageAt(site)?.origin ?? []),
  handle({ apiType }, web) {
    if (apiType === 'getSystemInfo') return web.post(systemNotice())
    if (apiType === 'uni') web.closeContent()
    if (apiType === 'uni' || apiType === 'back') web.leaveSoon()
  },
})
