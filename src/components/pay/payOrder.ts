import { HandledError } from '@/base/handledError'
import { settings } from '@/base/settings'
import { buildQuery } from '@/base/urls'
import { showFailure } from '@/common/requests/showFailure'
import { type ApiResponse, refusalOf } from '@/common/service/client'
import { lacksIdentity } from '@/common/service/payments'
import { isOn } from '@/common/settings/remoteSetting'
import { ask, hideToast, nav, showLoading, toast } from '@/router'
import { useUserStore } from '@/store/modules/user'

/** The URL scheme through which the web payment page returns to the app. Every build of the app has it. */
const alipayReturnScheme = 'raveravevirav'

interface OpenedOrder {
  orderNo?: string
  success?: boolean
  errorMsg?: string
}
type CreateOrder = () => Promise<ApiResponse<OpenedOrder | null>>

interface PayWay {
  /**
   * Creates the order, without paying it. Its request needs the option `handlesNetworkError`, because `openOrder` shows
   * the toast for a failure.
   */
  order: CreateOrder
  /** Opens the page on which the user pays the order. */
  pay: (orderNo: string) => Promise<unknown>
}
/**
 * The payment methods by the codes that operators use. After you add one here, the type check lists the
 * sheets that don't have it yet.
 */
export type PayWays = Record<'alipay' | 'balance', PayWay>

/** Asks users to verify their identity, because they can't pay before. */
async function askForIdentity(text?: string): Promise<void> {
  // The request client has already shown a toast for some of these refusals, with the same text.
  hideToast()
  if (await ask({ title: '提示', content: text || '请先完成实名认证' })) void nav.push('/pages/my/set/identity-auth')
}

/**
 * Creates an order that is paid afterwards, and resolves with its number:
 * `const orderNo = await openOrder(() => createOrder(body))`. If it resolves with `undefined`, the
 * user has already seen why.
 */
export async function openOrder(create: CreateOrder, loadingText = '加载中...'): Promise<string | undefined> {
  const loading = showLoading(loadingText, { back: 'stays' })
  try {
    const response = await loading.until(create())
    const { orderNo, success, errorMsg } = response.data ?? (response as OpenedOrder)
    if (orderNo && isOn(success ?? true)) return orderNo
    toast(errorMsg || '创建订单失败')
  } catch (reason) {
    if (!(reason instanceof HandledError)) throw reason
    const refusal = refusalOf(reason)
    if (refusal && lacksIdentity(refusal)) void askForIdentity(refusal.msg)
    // A user who has gone back needs no message, because nothing has been paid.
    else if (!loading.left) showFailure(reason)
  } finally {
    loading.hide()
  }
}

/**
 * Opens the web page on which the user pays by Alipay. Its address contains the user's access token, so only pass it to
 * a page in `privateAddressPages`: their addresses are kept out of the browser's history and the reports.
 */
export const openAlipay = (
  orderNo: string,
  { title, amount, payType }: { title: string; amount?: number; payType?: number },
) =>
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
