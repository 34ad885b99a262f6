import { bus } from '@/base/bus'
import { parseUrlSchemeParams } from '@/base/urls'
import { get } from '@/common/service/client'
import { isOn } from '@/common/settings/remoteSetting'
import { launchArguments } from '@/platform/life'
import { toast } from '@/router'
import { useUserStore } from '@/store/modules/user'
import { handleAlipayReturn } from './alipayReturn'

/** The second one is that of test builds. */
const schemes = ['rozederuv://', 'raveravevirav://']

const confirmJdAuthorisation = (fields: { state: string; code: string }) =>
  get<number>('/api/app/jdAuthCallBackApp', fields, { isReading: false })

/** JD has sent the user back. */
async function completeJdAuthorisation({ state, code }: Record<string, string>): Promise<void> {
  if (!state || !code || !isOn((await confirmJdAuthorisation({ state, code })).data)) return
  toast('授权成功')
  await useUserStore()
    .getUserInfo()
    .catch(() => {})
  bus.emit('platformAuthSuccess', 'JD')
}

/** Deals with the link of the app's own scheme that opened it, once. Never fails. */
export async function processSchemeArguments(): Promise<void> {
  const text = launchArguments.read()
  if (!text) return
  launchArguments.clear()
  const params = schemes.map((scheme) => parseUrlSchemeParams(text, scheme)).find(({ platform }) => platform) ?? {}
  try {
    if (params.platform === 'jdAuth') await completeJdAuthorisation(params)
    if (params.platform === 'alipay-return') await handleAlipayReturn(params)
  } catch {
    // The request client has told the user.
  }
}

/** The running app is opened again through its scheme. */
export const followSchemeArguments = (): void => {
  launchArguments.onNew(() => setTimeout(processSchemeArguments, 50))
}
