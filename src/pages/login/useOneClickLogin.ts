import { ref } from 'vue'
import { checkOneClickSupported, forgetOneClickCheck, isOneClickReady } from '@/common/login/oneClickLogin'
import { failureOf } from '@/common/service/client'
import { closeOneClickPage, loginByOneClick, OneClickFailure } from '@/platform/oneClick'
import { getPackageName } from '@/platform/system'
import { onUnload, showLoading, toast } from '@/router'
import { useUserStore } from '@/store/modules/user'
import { oneClickPage } from './oneClickPage'

const buttonTapped = 30008
const pageClosed = 30003
const smsHint = '请使用短信验证码登录'

interface Ways {
  /** Shows the login page's own form. */
  showForm: () => void
  loginByWechat: () => void
  leave: () => unknown
}

/** The mobile carriers' one-click login. It shows a page of its own over our login page. */
export function useOneClickLogin({ showForm, loginByWechat, leave }: Ways) {
  const checking = ref(false)
  const running = ref(false)
  let hasLeft = false
  onUnload(() => {
    hasLeft = true
  })

  async function check(): Promise<boolean> {
    checking.value = true
    const supported = await checkOneClickSupported()
    checking.value = false
    return supported && !hasLeft
  }

  const closePage = () => closeOneClickPage().catch(() => console.warn('The one-click login page could not be closed'))

  function askForSms(hint = smsHint) {
    showForm()
    toast(hint)
  }

  async function signIn({ accessToken, openid }: { accessToken?: string; openid?: string }) {
    if (!accessToken || !openid) {
      console.warn('The one-click login returned no token')
      void closePage()
      return askForSms()
    }
    const loading = showLoading('登录中...')
    try {
      await loading.until(
        useUserStore().loginByUnion({ channel: 4, accessToken, openid, dcloudAppid: getPackageName() }),
      )
    } catch (error) {
      if (!loading.left) askForSms(failureOf(error).msg || smsHint)
    } finally {
      loading.hide()
      setTimeout(() => {
        void closePage()
        // The user may return to this page from the next step of the login.
        showForm()
      }, 300)
    }
  }

  function handleFailure(error: unknown) {
    const { code, provider } = error instanceof OneClickFailure ? error : {}
    if (code === pageClosed) {
      void leave()
      return
    }
    // Closes the carriers' page, so that our own login page shows.
    void closePage()
    showForm()
    if (code !== buttonTapped) console.warn('The one-click login failed', code)
    else if (provider === 'weixin') loginByWechat()
  }

  async function start(): Promise<void> {
    if (running.value || checking.value) return
    if (!isOneClickReady() && !(await check())) {
      if (!hasLeft) askForSms()
      return
    }
    running.value = true
    forgetOneClickCheck()
    try {
      const reply = await loginByOneClick(oneClickPage).catch(handleFailure)
      if (reply) await signIn(reply)
    } finally {
      running.value = false
    }
  }

  return { check, start, checking, running }
}
