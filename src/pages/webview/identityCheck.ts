import { settings } from '@/base/settings'
import { systemNotice } from '@/components/web/systemNotice'
import type { WebProtocol } from '@/components/web/webMessages'
import { webPageAt } from '@/components/web/webPageAddress'

/**
 * Handles the messages of the web page that checks the user's identity. They can't run code in
 * the app or save anything.
 */
export const identityCheck = (address: string): WebProtocol => ({
  origins: () => [address, ...settings.identityCheckSites].flatMap((site) => webPageAt(site)?.origin ?? []),
  handle({ apiType }, web) {
    if (apiType === 'getSystemInfo') return web.post(systemNotice())
    if (apiType === 'uni') web.closeContent()
    if (apiType === 'uni' || apiType === 'back') web.leaveSoon()
  },
})
