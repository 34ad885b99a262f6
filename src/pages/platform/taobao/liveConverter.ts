import { ref } from 'vue'
import { latest } from '@/common/answers/latest'
import { copiedElsewhere } from '@/common/clipboard/copiedElsewhere'
import { emptyClipboard } from '@/common/clipboard/copyText'
import { paramTypes, platformLinkConversion } from '@/common/service/convertLink'
import { whileLoading } from '@/common/taps/whileLoading'
import type { ConversionStatus } from '@/components/input/converter-card.vue'
import { toast, toastDone } from '@/router'
import { useUserStore } from '@/store/modules/user'

/** What the user can have in place of a text from a live room: a command, or an address. */
export type LiveLinkForm = 'convertedCode' | 'convertedUrl'
const forms: readonly LiveLinkForm[] = ['convertedCode', 'convertedUrl']

export function useLiveConverter() {
  const status = ref<ConversionStatus>('waiting')
  /** What the box shows. */
  const text = ref('')
  /** What is converted: also after that still the text before it, until the user changes the box. */
  let originalText = ''
  const form = ref<LiveLinkForm>('convertedCode')
  const isOpen = ref(false)
  const ask = latest()

  function write(value: string) {
    ask()
    status.value = 'waiting'
    text.value = value
    originalText = value
  }

  /** The form changes with the text: until then, and when it fails, both stay. */
  async function convertInto(wanted: LiveLinkForm): Promise<void> {
    const isLatest = ask()
    const request = { allianceType: 'TB_LIVE', param: originalText, paramType: paramTypes.taobaoLiveText } as const
    // Why it failed, the user knows by then.
    const reply = await whileLoading(() => platformLinkConversion(request), '转链中...').catch(() => undefined)
    if (!reply?.data || !isLatest()) return
    const { data } = reply
    const given = [wanted, ...forms].find((each) => data[each])
    if (given) {
      status.value = 'converted'
      form.value = given
      text.value = data[given] ?? ''
      toastDone('转链成功')
    } else {
      status.value = 'failed'
      toast('转链失败', { image: '/static/images/icon/zl_f.png' })
    }
  }
  const convert = () => convertInto(form.value)
  /** Nothing that was converted before may pass for this one. */
  function convertAnew(): Promise<void> {
    status.value = 'waiting'
    return convert()
  }
  const choose = (wanted: LiveLinkForm) => void convertInto(wanted)
  function clear() {
    write('')
    isOpen.value = false
  }

  async function takeClipboard(): Promise<void> {
    if (!useUserStore().isLogin) return
    const copied = await copiedElsewhere().catch(() => '')
    if (!copied) return
    write(copied)
    isOpen.value = true
    void convertAnew()
    emptyClipboard()
  }

  return { status, text, form, isOpen, write, convert, convertAnew, choose, clear, takeClipboard }
}
