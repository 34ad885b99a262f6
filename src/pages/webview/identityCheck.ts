import { settings } from '@/base/settings'
import { systemNotice } from '@/components/web/systemNotice'
import type { WebProtocol } from '@/components/web/webMessages'

/** What the page at this address, which checks a person's identity, may ask for. It runs and saves nothing in the app. */
export const identityCheck = (address: string): WebProtocol => ({
  origins: () => [address, ...settings.identityCheckSites.split(',')].flatMap((site) => (URL.canParse(site) ? [new URL(site).origin] : [])),
  handle({ apiType }, web) {
    if (apiType === 'getSystemInfo') return web.post(systemNotice())
    if (apiType === 'uni') web.closeContent()
    if (apiType === 'uni' || apiType === 'back') web.leaveSoon()
  },
})
