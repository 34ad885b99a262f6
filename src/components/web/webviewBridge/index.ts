import { nextTick, reactive, ref, useTemplateRef, watch } from 'vue'
import { type JumpAction, linkTypes } from '@/base/jumpAction'
import { entranceApis } from '@/base/requestLists'
import { copyText } from '@/common/clipboard/copyText'
import { jumpByType } from '@/common/jumps/jumpByType'
import { openInPlatformApp } from '@/common/jumps/openInPlatformApp'
import { saveMediaToAlbum, saveVideoToAlbum } from '@/common/phone/album'
import { hasHarmonyRom } from '@/common/phone/harmony'
import { locateAndStore, openLocationSettings } from '@/common/phone/location'
import { usePermission } from '@/common/phone/usePermission'
import type SharePanel from '@/components/share/index.vue'
import { type ShareInfo, type ShareType, shareTypes } from '@/components/share/targets'
import { saveImageToAlbum } from '@/platform/album'
import { writePicture } from '@/platform/files'
import { isAndroid } from '@/platform/system'
import { toast } from '@/router'
import { useLifeStore } from '@/store/modules/life'
import { useUserStore } from '@/store/modules/user'
import { systemNotice } from '../systemNotice'
import { useWebMessages, type WebContent } from '../webMessages'
import { bridgeAllowList } from './bridgeAllowList'
import type { OpenAppData, RequestParams, WebViewNotice } from './protocol'
import { trustedOrigins } from './trustedOrigins'
import { RefusedMedia, webMedia, webPicture, webShareInfo } from './webMedia'

/** `site` is the origin of the web page that has sent the request. */
type Handlers = {
  [Type in keyof RequestParams]: (params: RequestParams[Type], site: string, apiName?: string) => unknown
}

/**
 * A jump with link type 2 sends the request that the link names, with the user's login. Web pages may only use the ones
 * in `entranceApis`, which don't change any data.
 */
const mayJump = ({ data }: JumpAction): boolean =>
  data?.link_type !== linkTypes.gatewayPath || entranceApis.includes(data.url ?? '')

/**
 * Handles the requests of the web page in a `WebHost`, and notifies it of changes. `protocol.ts` describes the
 * messages. Only works in the setup of `WebHost`, whose share panel it opens.
 */
export function webviewBridge(content: WebContent) {
  const user = useUserStore()
  const life = useLifeStore()
  // The web page itself explains to the user why a permission is needed.
  const { permissionModalShow, currentPermissionType, ...permission } = usePermission({ isShownByApp: false })

  const shareInfo = ref<ShareInfo>({})
  const shareType = ref<ShareType>(shareTypes.pictures)
  /** Rendered by `WebHost`. */
  const sharePanel = useTemplateRef<InstanceType<typeof SharePanel>>('sharePanel')

  const sites = trustedOrigins()
  const web = useWebMessages(content, { origins: () => sites, handle: runRequest })
  const postMessage = (notice: WebViewNotice): Promise<void> => web.post(notice)
  const postSystemInfo = () => postMessage(systemNotice())

  const postLocation = (): Promise<void> =>
    postMessage({
      type: 'location',
      data: {
        permissionModalShow: permissionModalShow.value,
        currentPermissionType: currentPermissionType.value,
        locationInfo: life.locationInfo ?? {},
      },
    })

  async function locateAndPost(isGranted: boolean): Promise<void> {
    if (!life.locationInfo?.latitude) {
      if (isGranted) await locateAndStore()
      else permission.handlePermissionReject()
    }
    await postLocation()
  }

  watch(permissionModalShow, (isShown) => {
    if (isShown) return postLocation()
  })
  watch(
    [() => user.userInfo.taobaoAuth, () => user.userInfo.pddAuth, () => user.userInfo.vip, () => user.userInfo.jdAuth],
    () => postMessage({ type: 'getUserInfo' }),
  )

  async function saveImageData(picture: string): Promise<void> {
    let file: string
    try {
      file = await writePicture(picture)
    } catch {
      return toast('图片保存失败')
    }
    await saveImageToAlbum(file)
    toast('图片保存成功')
  }

  const runListed = (argument: unknown, _site: string, name = ''): unknown => bridgeAllowList.get(name)?.(argument)

  const handlers: Handlers = {
    async share({ info = {}, type = 2, item }, site) {
      if (!item) return
      shareInfo.value = await webShareInfo(info, site)
      shareType.value = type
      await nextTick()
      await sharePanel.value?.change(item)
    },
    getUserInfo: () => user.getUserInfo(),
    getSystemInfo: postSystemInfo,
    back() {
      web.closeContent()
      web.leaveSoon()
    },
    app(params, _site, apiName) {
      if (apiName === 'saveImage') return saveImageData(params as string)
      if (apiName === 'openApp') return openInPlatformApp(params as OpenAppData)
    },
    openApp: openInPlatformApp,
    navPagePath: (jump) => (mayJump(jump) ? jumpByType(jump) : toast('链接无效')),
    saveImage: async ({ url, toast }, site) => saveMediaToAlbum(await webPicture(url, site), toast),
    saveVideo: ({ url, toast }, site) => saveVideoToAlbum(webMedia(url, site), toast),
    copy: ({ text, successText, toast }) => copyText(text, successText, toast),
    handlePermissionConfirm: permission.handlePermissionConfirm,
    handlePermissionReject: permission.handlePermissionReject,
    getLocation: async () => locateAndPost(await permission.requestLocation()),
    async handleAuthorize() {
      if (!isAndroid()) return openLocationSettings()
      await locateAndPost(await permission.requestPermission('location', { useCustomModal: false }))
    },
    dyOpenApp: ({ text, ...request }) => (hasHarmonyRom() ? copyText(text) : openInPlatformApp(request)),
    uni: runListed,
    plus: runListed,
  }

  async function runRequest(
    { apiType, apiName, params }: Readonly<Record<string, unknown>>,
    _: unknown,
    site: string,
  ): Promise<void> {
    if (!Object.hasOwn(handlers, String(apiType))) return
    try {
      await handlers[apiType as keyof Handlers](params as never, site, apiName as string)
    } catch (error) {
      if (error instanceof RefusedMedia) toast(apiType === 'share' ? '分享失败' : '保存失败')
      throw error
    }
  }

  return reactive({ shareInfo, shareType, handleLoad: postSystemInfo, sites })
}
