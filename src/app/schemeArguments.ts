import { bus } from '@/base/bus'
import { parseUrlSchemeParams } from '@/base/urls'
import { get } from '@/common/service/client'
import { isOn } from '@/common/settings/remoteSetting'
import { launchArguments } from '@/platform/lifecycle'
import { toast } from '@/router'
import { useUserStore } from '@/store/modules/user'
import { handleAlipayReturn } from './alipayReturn'

/** The app's own URL schemes. Web pages for payments return to the app through the second one. */
const schemes = ['rozederuv://', 'raveravevirav://']

const confirmJdAuthorisation = (fields: { state: string; code: string }) =>
  get<number>('/api/app/jdAuthCallBackApp', fields, { isReading: false })

/** Completes the authorisation of JD after JD has sent the user back to the app. */
async function completeJdAuthorisation({ state, code }: Record<string, string>): Promise<void> {
  if (!state || !code) return
  const { data: isConfirmed } = await confirmJdAuthorisation({ state, code })
  if (!isOn(isConfirmed)) return
  toast('授权成功')
  await useUserStore()
    .getUserInfo()
    .catch(() => {})
  bus.emit('platformAuthSuccess', 'JD')
}

/**
 * Handles the link that has opened the app through its own URL scheme, if there is one. Each link is
 * handled once. Never rejects.
 */
export async function processSchemeArguments(): Promise<void> {
  const text = launchArguments.read()
  if (!text) return
  launchArguments.clear()
  const params = schemes.map((scheme) => parseUrlSchemeParams(text, scheme)).find(({ platform }) => platform) ?? {}
  try {
    if (params.platform === 'jdAuth') await completeJdAuthorisation(params)
    if (params.platform === 'alipay-return') await handleAlipayReturn(params)
  } catch {
    // The request client has already shown the failure to the user.
  }
}

/** Handles links that open the app through its URL scheme while it's already running. */
export const followSchemeArguments = (): void => {
  launchArguments.onNew(() => setTimeout(processSchemeArguments, 50))
}
