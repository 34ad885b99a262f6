import { getBillIssueUserBaseInfo } from '@/common/service/cloudDevices'
import { isOn } from '@/common/settings/remoteSetting'
import { whileLoading } from '@/common/taps/whileLoading'
import { ask, nav } from '@/router'

/**
 * Resolves with whether the hosted WeChat is online, which all posting requires. If it isn't, the
 * user is asked to log it in.
 */
export async function ensureCloudBillingOnline(title = '温馨提示'): Promise<boolean> {
  const { data } = await whileLoading(() => getBillIssueUserBaseInfo(), '请求中...')
  if (isOn(data?.online)) return true
  const login = await ask({
    title,
    content: '您还没有登录duv微信',
    confirmText: '登录',
    cancelText: '取消',
    cancelColor: '#222',
  })
  if (login) void nav.push('/pages/my/cloud-billing/index')
  return false
}
