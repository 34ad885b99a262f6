import { settings } from '@/base/settings'
import { buildQuery } from '@/base/urls'
import { tellFailure } from '@/common/answers/tellFailure'
import { type ApiResponse, refusalOf } from '@/common/service/client'
import { lacksIdentity } from '@/common/service/payments'
import { isOn } from '@/common/settings/remoteSetting'
import { ask, hideToast, nav, showLoading, toast } from '@/router'
import { useUserStore } from '@/store/modules/user'

/** Every build of the app has this scheme. The web payment page returns through it. */
const alipayReturnScheme = 'raveravevirav'

interface OpenedOrder {
  orderNo?: string
  success?: boolean
  errorMsg?: string
}
type CreateOrder = () => Promise<ApiResponse<OpenedOrder | null>>

interface PayWay {
  /** Nothing is paid by it yet. Sent with `isLossTold`. */
  order: CreateOrder
  /** Leads on to where it is paid. */
  pay: (orderNo: string) => Promise<unknown>
}
/** By the operators' code. With a new one here the type check names the sheets that lack it. */
export type PayWays = Record<'alipay' | 'balance', PayWay>

/** Who hasn't proved who he is can't pay yet. */
async function askForIdentity(text?: string): Promise<void> {
  // Of some of these refusals the client has told already, in the same words.
  hideToast()
  if (await ask({ title: '提示', content: text || '请先完成实名认证' })) void nav.push('/pages/my/set/identity-auth')
}

/**
 * Opens an order that is paid afterwards, and answers its number: `const orderNo = await openOrder(() => createOrder(body))`. Without
 * one the user has been told why.
 */
export async function openOrder(create: CreateOrder, loadingText = '加载中...'): Promise<string | undefined> {
  const loading = showLoading(loadingText, { back: 'stays' })
  try {
    const answer = await loading.until(create())
    const { orderNo, success, errorMsg } = answer.data ?? (answer as OpenedOrder)
    if (orderNo && isOn(success ?? true)) return orderNo
    toast(errorMsg || '创建订单失败')
  } catch (reason) {
    if (reason instanceof Error) throw reason
    const refusal = refusalOf(reason)
    if (refusal && lacksIdentity(refusal)) void askForIdentity(refusal.msg)
    // Nothing has been paid.
    else if (!loading.left) tellFailure(reason)
  } finally {
    loading.hide()
  }
}

/** The address holds the user's token: it goes to this page alone, which keeps it out of the history and the reports. */
export const openAlipay = (orderNo: string, { title, amount, payType }: { title: string; amount?: number; payType?: number }) =>
  nav.push('/pages/webview/alipay', {
    title,
    orderNo,
    amount,
    url: `${settings.activityH5Url}/#/pages/pay-url/alipay?${buildQuery({
      orderNo,
      scheme: alipayReturnScheme,
      accessToken: useUserStore().accessToken,
      payType,
    })}`,
  })
