import { computed, reactive, ref, shallowRef } from 'vue'
import { latest } from '@/common/answers/latest'
import { openPlatformAuth } from '@/common/popups'
import { failureOf, query } from '@/common/service/client'
import { type CreateConversionLinkReply, createConversionLink } from '@/common/service/convertLink'
import { isOn, readRemoteSetting } from '@/common/settings/remoteSetting'
import type { ConversionStatus } from '@/components/input/converter-card.vue'
import { type Loading, onUnload, showLoading, toast, toastDone } from '@/router'
import { chooseForm, chosenCodes, type LinkChoice, type LinkForms, linkForms, noChoices } from './linkForms'
import { isSuperPkgSwitchShown } from './times'

/** Answers the switch's label; an empty one when there is no super red packet. */
const queryTbSuperRedEnabled = () => query<string | null>('/api/convertLink/queryTbSuperRedEnabled')

/** Converts the links of a text into the user's own. */
export function useConversion() {
  const status = ref<ConversionStatus>('waiting')
  /** What the text box shows: what the user gave, then what became of it. */
  const text = ref('')
  /** What is converted. After a conversion that is still the text before it, until the user changes the box. */
  let originalText = ''
  const reply = shallowRef<CreateConversionLinkReply>({})
  const choices = ref(noChoices())
  /** `isOn` is undefined until the gateway has said that there is a super red packet. */
  const superRed = reactive({ label: '', isShown: false, isOn: undefined as boolean | undefined })

  const ask = latest()
  const askSuperRed = latest()
  let loading: Loading | undefined

  const has = (platform: string): boolean => (reply.value.platformType ?? []).join().includes(platform)
  const rows = computed(() => linkForms.filter(({ platform }) => has(platform)))

  async function loadSuperPkgSwitch(isLatest: () => boolean) {
    const setting = await readRemoteSetting<unknown>('app.taobao.super.pkg.switch.show', null)
    if (isLatest()) superRed.isShown = isSuperPkgSwitchShown(setting)
  }
  async function loadSuperRed(isLatest: () => boolean, isUsed: boolean) {
    const label = (await queryTbSuperRedEnabled().catch(() => undefined))?.data
    if (!label || !isLatest()) return
    superRed.label = label
    superRed.isOn ??= isUsed
  }

  /** Answers false when it has failed: the text is still the one before. */
  async function runConvertLink(): Promise<boolean> {
    const isLatest = ask()
    loading?.hide()
    const mine = showLoading('转链中...')
    loading = mine
    try {
      const request = createConversionLink({
        originalText,
        type: chosenCodes(choices.value),
        ...(superRed.isOn !== undefined && { tbSuperRed: superRed.isOn ? 1 : 0 }),
      })
      const { data } = await mine.until(request).finally(() => mine.hide())
      if (isLatest()) await show(data ?? {})
    } catch (reason) {
      if (!isLatest()) return true
      const { code } = failureOf(reason)
      // Of any other failure the request client has told.
      if (!mine.left && (!code || Number(code) === 2098)) toast('转链失败，请检查网络后重试')
      return false
    }
    return true
  }

  async function show(answer: CreateConversionLinkReply): Promise<void> {
    if (answer.platformType?.includes('TAOBAO')) {
      const isLatest = askSuperRed()
      void loadSuperPkgSwitch(isLatest)
      void loadSuperRed(isLatest, isOn(answer.isUseSupperRed))
    }
    const [unauthorised] = answer.authInfo ?? []
    if (unauthorised) return openPlatformAuth(unauthorised)
    reply.value = answer
    const isFailed = !answer.successCount && Number(answer.failCount) > 0
    status.value = isFailed ? 'failed' : 'converted'
    if (!isFailed || Number(answer.specialFlag) > 0) text.value = answer.textUrl ?? ''
    if (isFailed) toast('转链失败', { image: '/static/images/icon/zl_f.png' })
    else toastDone('转链成功')
  }

  /** Everything but the text begins anew; what is still on its way counts no longer. */
  function reset() {
    ask()
    askSuperRed()
    loading?.hide()
    status.value = 'waiting'
    reply.value = {}
    choices.value = noChoices()
    Object.assign(superRed, { label: '', isOn: undefined })
  }

  function write(value: string) {
    // What was converted isn't what stands there now.
    if (status.value !== 'waiting') reset()
    text.value = value
    originalText = value
  }

  function convertAnew(value?: string) {
    reset()
    if (value !== undefined) write(value)
    return runConvertLink()
  }

  async function choose(row: LinkForms, wanted: Pick<LinkChoice, 'tab' | 'form'>) {
    const before = choices.value[row.platform]
    if (before.tab === wanted.tab && before.form === wanted.form) return
    choices.value[row.platform] = chooseForm(row, wanted)
    if (!(await runConvertLink())) choices.value[row.platform] = before
  }

  async function switchSuperRed(isOn: boolean) {
    const before = superRed.isOn
    superRed.isOn = isOn
    if (!(await runConvertLink())) superRed.isOn = before
  }

  onUnload(reset)

  return { status, text, reply, choices, superRed, rows, has, write, reset, runConvertLink, convertAnew, choose, switchSuperRed }
}
