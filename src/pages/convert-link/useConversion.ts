import { computed, reactive, ref, shallowRef } from 'vue'
import { readTime } from '@/base/times'
import { trackLatestRequest } from '@/common/requests/trackLatestRequest'
import { failureOf, isAuthorisationRefused, query } from '@/common/service/client'
import { type CreateConversionLinkReply, createConversionLink } from '@/common/service/convertLink'
import { isOn, readRemoteSetting } from '@/common/settings/remoteSetting'
import { openPlatformAuth } from '@/common/user/openPlatformAuth'
import type { ConversionStatus } from '@/components/input/converter-card.vue'
import { type Loading, onUnload, showLoading, toast, toastDone } from '@/router'
import {
  chooseFormat,
  chosenCodes,
  defaultChoices,
  type LinkChoice,
  type LinkFormats,
  linkFormats,
} from './linkFormats'

/** Loads the label of the super red packet's switch. It is empty if there is no such packet. */
const queryTbSuperRedEnabled = () => query<string | null>('/api/convertLink/queryTbSuperRedEnabled')

/**
 * Whether the switch for the super red packet is shown. Operators set either a boolean, or `show`
 * with an optional time span.
 */
export function isSuperPkgSwitchShown(setting: unknown): boolean {
  if (typeof setting === 'boolean') return setting
  const { show, beginDate, endDate } = Object(setting)
  if (show !== true && show !== 'true') return false
  const begin = readTime(beginDate)
  const end = readTime(endDate)
  // A date that can't be read hides the switch.
  if ((beginDate && !begin) || (endDate && !end)) return false
  return !begin?.isAfter(Date.now()) && !end?.isBefore(Date.now())
}

/** Converts the links in a text into the user's own promotion links. */
export function useConversion() {
  const status = ref<ConversionStatus>('waiting')
  /** The content of the text box: the user's text, then the result of the conversion. */
  const text = ref('')
  /**
   * The text to convert. It stays the user's text after a conversion, so that the same text can be
   * converted to another format.
   */
  let originalText = ''
  const reply = shallowRef<CreateConversionLinkReply>({})
  const choices = ref(defaultChoices())
  /** `isOn` is undefined until the gateway has reported a super red packet. */
  const superRed = reactive({ label: '', isShown: false, isOn: undefined as boolean | undefined })

  const requests = trackLatestRequest()
  const superRedRequests = trackLatestRequest()
  let loading: Loading | undefined

  const rows = computed(() => linkFormats.filter(({ platform }) => reply.value.platformType?.join().includes(platform)))

  async function loadSuperPkgSwitch(isLatest: () => boolean) {
    const setting = await readRemoteSetting<unknown>('app.taobao.super.pkg.switch.show', null)
    if (isLatest()) superRed.isShown = isSuperPkgSwitchShown(setting)
  }
  async function loadSuperRed(isLatest: () => boolean, isUsed: boolean) {
    const answer = await queryTbSuperRedEnabled().catch(() => undefined)
    const label = answer?.data
    if (!label || !isLatest()) return
    superRed.label = label
    superRed.isOn ??= isUsed
  }

  /** Resolves with false if the request has failed or needs an authorisation. The text box then keeps its content. */
  async function runConvertLink(): Promise<boolean> {
    const isLatest = requests.start()
    loading?.hide()
    const ownLoading = showLoading('转链中...', { back: 'stays' })
    loading = ownLoading
    try {
      const request = createConversionLink({
        originalText,
        type: chosenCodes(choices.value),
        ...(superRed.isOn !== undefined && { tbSuperRed: superRed.isOn ? 1 : 0 }),
      })
      const { data } = await ownLoading.until(request).finally(() => ownLoading.hide())
      if (isLatest()) return showReply(data ?? {})
    } catch (reason) {
      if (!isLatest()) return true
      // The request client has shown a toast for any other failure.
      if (!ownLoading.left && (!failureOf(reason).code || isAuthorisationRefused(reason)))
        toast('转链失败，请检查网络后重试')
      return false
    }
    return true
  }

  /** Returns false if the user has to authorise a platform first. The page for that then opens. */
  function showReply(answer: CreateConversionLinkReply): boolean {
    if (answer.platformType?.includes('TAOBAO')) {
      const isLatest = superRedRequests.start()
      void loadSuperPkgSwitch(isLatest)
      void loadSuperRed(isLatest, isOn(answer.isUseSupperRed))
    }
    const [unauthorised] = answer.authInfo ?? []
    if (unauthorised) {
      void openPlatformAuth(unauthorised)
      return false
    }
    reply.value = answer
    const isFailed = !answer.successCount && Number(answer.failCount) > 0
    status.value = isFailed ? 'failed' : 'converted'
    if (!isFailed || Number(answer.specialFlag) > 0) text.value = answer.textUrl ?? ''
    if (isFailed) toast('转链失败', { image: '/static/images/icon/zl_f.png' })
    else toastDone('转链成功')
    return true
  }

  /** Resets everything but the text. Responses to requests that are still running are ignored. */
  function reset() {
    requests.cancel()
    superRedRequests.cancel()
    loading?.hide()
    status.value = 'waiting'
    reply.value = {}
    choices.value = defaultChoices()
    Object.assign(superRed, { label: '', isOn: undefined })
  }

  function write(value: string) {
    // The result belongs to the previous text.
    if (status.value !== 'waiting') reset()
    text.value = value
    originalText = value
  }

  function restartConversion(value?: string) {
    reset()
    if (value !== undefined) write(value)
    return runConvertLink()
  }

  async function choose(row: LinkFormats, wanted: Pick<LinkChoice, 'tab' | 'format'>) {
    const before = choices.value[row.platform]
    if (before.tab === wanted.tab && before.format === wanted.format) return
    choices.value[row.platform] = chooseFormat(row, wanted)
    if (!(await runConvertLink())) choices.value[row.platform] = before
  }

  async function switchSuperRed(isOn: boolean) {
    const before = superRed.isOn
    superRed.isOn = isOn
    if (!(await runConvertLink())) superRed.isOn = before
  }

  onUnload(reset)

  return {
    status,
    text,
    reply,
    choices,
    superRed,
    rows,
    write,
    reset,
    runConvertLink,
    restartConversion,
    choose,
    switchSuperRed,
  }
}
