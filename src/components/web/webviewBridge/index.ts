import { nextTick, reactive, ref, useTemplateRef, watch } from 'vue'
import { copyText } from '@/common/clipboard/copyText'
import { jumpByType } from '@/common/jumps/jumpByType'
import { openInPlatformApp } from '@/common/jumps/openInPlatformApp'
import { saveMediaToAlbum, saveVideoToAlbum } from '@/common/phone/album'
import { hasHarmonyRom } from '@/common/phone/harmony'
import { getCurrentLocation, openLocationSettings } from '@/common/phone/location'
import { usePermission } from '@/common/phone/usePermission'
import type SharePanel from '@/components/share/index.vue'
import type { ShareInfo, ShareType } from '@/components/share/targets'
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
import { webMedia, webPicture } from './webMedia'

type Handlers = { [Type in keyof RequestParams]: (params: RequestParams[Type], apiName?: string) => unknown }

/** Carries out what the web page in a host asks for, and tells it the news. See protocol.ts. */
export function webviewBridge(content: WebContent) {
  const user = useUserStore()
  const life = useLifeStore()
  const { permissionModalShow, currentPermissionType, ...permission } = usePermission()

  const shareInfo = ref<ShareInfo>({})
  const shareType = ref<ShareType>(2)
  /** The host draws it. */
  const sharePanel = useTemplateRef<InstanceType<typeof SharePanel>>('sharePanel')

  let origins: Promise<string[]> | undefined
  const findOrigins = () => (origins ??= trustedOrigins())

  const web = useWebMessages(content, { origins: findOrigins, handle: runRequest })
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

  async function tellLocation(isGranted: boolean): Promise<void> {
    if (!life.locationInfo?.latitude) {
      if (isGranted) {
        const { address, latitude, longitude } = await getCurrentLocation()
        life.setLocation({ ...address, latitude, longitude })
      } else permission.handlePermissionReject()
    }
    await postLocation()
  }

  watch(permissionModalShow, (isShown) => isShown && postLocation())
  watch(
    (['taobaoAuth', 'pddAuth', 'vip', 'jdAuth'] as const).map((flag) => () => user.userInfo[flag]),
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

  const runListed = (argument: unknown, name = ''): unknown => bridgeAllowList.get(name)?.(argument)

  const handlers: Handlers = {
    async share({ info = {}, type = 2, item }) {
      if (!item) return
      const { imageUrl, images, linkImage, videoUrl, href } = info
      shareInfo.value = {
        ...info,
        href: href && webMedia(href),
        videoUrl: videoUrl && webMedia(videoUrl),
        imageUrl: imageUrl && (await webPicture(imageUrl)),
        linkImage: linkImage && (await webPicture(linkImage)),
        images: images && (await Promise.all(images.filter(Boolean).map(webPicture))),
      }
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
    app(params, apiName) {
      if (apiName === 'saveImage') return saveImageData(params as string)
      if (apiName === 'openApp') return openInPlatformApp(params as OpenAppData)
    },
    openApp: openInPlatformApp,
    navPagePath: jumpByType,
    saveImage: async ({ url, toast }) => saveMediaToAlbum(await webPicture(url), toast),
    saveVideo: ({ url, toast }) => saveVideoToAlbum(webMedia(url), toast),
    copy: ({ text, successText, toast }) => copyText(text, successText, toast),
    handlePermissionConfirm: permission.handlePermissionConfirm,
    handlePermissionReject: permission.handlePermissionReject,
    getLocation: async () => tellLocation(await permission.requestLocation()),
    async handleAuthorize() {
      if (!isAndroid()) return openLocationSettings()
      await tellLocation(await permission.requestPermission('location', { useCustomModal: false }))
    },
    dyOpenApp: ({ text, ...request }) => (hasHarmonyRom() ? copyText(text) : openInPlatformApp(request)),
    uni: runListed,
    plus: runListed,
  }

  function runRequest({ apiType, apiName, params }: Readonly<Record<string, unknown>>): unknown {
    if (Object.hasOwn(handlers, String(apiType))) return handlers[apiType as keyof Handlers](params as never, apiName as string)
  }

  return reactive({ shareInfo, shareType, handleLoad: postSystemInfo })
}
