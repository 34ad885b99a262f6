import { type JumpAction, jumpTypes, linkTypes } from '@/base/jumpAction'
import { platformAuthFields } from '@/base/platformAuth'
import type { AllianceType } from '@/base/platforms'
import { nativeWebviewApis, pddLinkApis } from '@/base/requestLists'
import { parseRoute } from '@/base/urls'
import { isGatewayPath, query } from '@/common/service/client'
import { convertedLink, paramTypes, platformLinkConversion } from '@/common/service/convertLink'
import { isOn } from '@/common/settings/remoteSetting'
import { whileLoading } from '@/common/taps/whileLoading'
import { nav, routeOf, toast } from '@/router'
import type { PagePath } from '@/router/pageTable'
import { useUserStore } from '@/store/modules/user'
import { useVidozaroStore } from '@/store/modules/vidozaro'
import { convertActivity } from './openAllianceActivity'
import { openInPlatformApp } from './openInPlatformApp'
import { openWebPage } from './openWebPage'
import { openPddChannelActivity, openPddCommissionDouble } from './pddActivity'

type Target = NonNullable<JumpAction['data']>

/**
 * True if the link's `needAuth` parameter names a platform that the user hasn't authorised yet. The
 * page for that then opens.
 */
async function isNeedAuthBlocked(link: string): Promise<boolean> {
  const platform = parseRoute(link).params.needAuth ?? ''
  return Object.hasOwn(platformAuthFields, platform) && !(await useUserStore().ensureAuthorised(platform))
}

async function openRoute(text: string): Promise<void> {
  const route = text.trim()
  const path = `/${routeOf(route)}`
  if (path === '/' || (await isNeedAuthBlocked(route))) return
  const { params } = parseRoute(route)
  const isPddLink = ['/pages/platform/pdd-yjfb', '/pages/platform/pdd-channel-activity'].includes(path)
  if (isPddLink && !(await useUserStore().ensureAuthorised('PDD'))) return
  if (path === '/pages/platform/pdd-yjfb') {
    await openPddCommissionDouble()
    return
  }
  if (path === '/pages/platform/pdd-channel-activity') {
    await openPddChannelActivity(params)
    return
  }
  if (path.startsWith('/pages/webview/') && (await isNeedAuthBlocked(params.url ?? ''))) return
  // Not awaited, because the navigation guard may have to wait for the user's profile.
  void nav.open(route).then((opened) => {
    if (opened === 'failed') toast('链接无效')
  })
}

/** For each marketing type, the page to open and its query parameter for the campaign's id. */
const campaignPages: Readonly<Record<string, [path: PagePath, idField?: string]>> = {
  0: ['/pages/platform/xr0yg', 'id'],
  1: ['/pages/platform/cjbt', 'id'],
  2: ['/pages/my/invite/activity'],
  3: ['/pages/horse-race/index', 'activityId'],
  4: ['/pages/sprint-activity/index', 'activityId'],
  5: ['/pages/super-red-race/index', 'activityId'],
}

/** Opens an activity in the platform's app. Its mini program is only used if there is no link that opens the app. */
async function openActivity(action: JumpAction): Promise<void> {
  const allianceType = action.allianceType as AllianceType
  const link = await convertActivity({ ...action, allianceType })
  if (!link) return
  const { schemeUrl, appPath: path, appOriginId: id } = link
  const url = convertedLink(link, { allianceType, taobaoLink: 'long' })
  void openInPlatformApp({ url, ...(schemeUrl ? { schemeUrl } : { path, id }) })
}

function openCampaign({ marketingType, activityId }: Target): void {
  const [path, idField] = campaignPages[String(marketingType)] ?? []
  if (path) void nav.push(path, idField ? { [idField]: activityId } : {})
}

/**
 * Requests the address of a web page from the gateway. `path` comes from operators; the request client
 * rejects paths of other hosts.
 */
const fetchWebPageOf = (path: string) =>
  query<{ url?: string }>(path, undefined, { needsAuth: pddLinkApis.includes(path) ? 'PDD' : undefined })

/** Converts an activity's link into the user's own. */
async function converted(param: string, allianceType: string | undefined): Promise<string | undefined> {
  const request = { param, allianceType: allianceType as AllianceType, paramType: paramTypes.activity }
  return (await whileLoading(() => platformLinkConversion(request))).data?.convertedUrl
}

async function openLink({ name: title, isConvert, allianceType }: JumpAction, target: Target): Promise<void> {
  const { link_type, appOriginId } = target
  if (!target.url) return
  const url = isOn(isConvert) ? await converted(target.url, allianceType) : target.url
  if (!url) return toast('链接无效')
  switch (link_type) {
    case linkTypes.webPage:
      if (!(await isNeedAuthBlocked(url))) void openWebPage({ url, title })
      return
    case linkTypes.platformLink:
      void openInPlatformApp({ url })
      return
    case linkTypes.gatewayPath: {
      if (!isGatewayPath(url)) return toast('链接无效')
      const page = (await whileLoading(() => fetchWebPageOf(url))).data?.url ?? ''
      if (!(await isNeedAuthBlocked(page)))
        void openWebPage({ url: page, title }, nativeWebviewApis.includes(url) ? 'native' : 'index')
      return
    }
    case linkTypes.activitySite: {
      const page = await whileLoading(() => useVidozaroStore().setActivityLinkUrl(url))
      const host = url.includes('custom=true') ? 'auto' : 'index'
      if (!(await isNeedAuthBlocked(page))) void openWebPage({ url: page, title, needLogin: true }, host)
      return
    }
    case linkTypes.miniProgram:
      void openInPlatformApp({ id: appOriginId, path: url })
  }
}

/**
 * Opens the target that operators have set for a banner, an icon, a popup or a message. Resolves when the target starts
 * to open. Rejects if a request for it fails; the user has then already seen a toast.
 */
export async function jumpByType(action: JumpAction): Promise<void> {
  const { type, params, name } = action
  // The gateway sends null for missing data.
  const data = action.data ?? {}
  switch (String(type)) {
    case jumpTypes.route:
      return openRoute(data.route ?? '')
    case jumpTypes.activity:
      if (!params && !action.activityUrl) return
      if (isOn(action.isOpenApp)) return openActivity(action)
      void nav.push('/pages/life/transfer', { id: params })
      return
    case jumpTypes.customPage:
      if (params) void nav.push('/pages/home/custom-page', { id: params, name })
      return
    case jumpTypes.campaign:
      return openCampaign(data)
    case jumpTypes.link:
      return openLink(action, data)
    case jumpTypes.platformPage:
      if (params) void nav.push('/pages/platform/custom', { id: params })
  }
}
