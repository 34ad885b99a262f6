import { ref } from 'vue'
import { emptyClipboard } from '@/common/clipboard/copyText'
import { readTextFromOtherApp } from '@/common/clipboard/readTextFromOtherApp'
import { trackLatestRequest } from '@/common/requests/trackLatestRequest'
import { paramTypes, platformLinkConversion } from '@/common/service/convertLink'
import { whileLoading } from '@/common/taps/whileLoading'
import type { ConversionStatus } from '@/components/input/converter-card.vue'
import { toast, toastDone } from '@/router'
import { useUserStore } from '@/store/modules/user'

/** The forms into which a text from a live room can be converted: a command or a URL. */
export type LiveLinkForm = 'convertedCode' | 'convertedUrl'
const forms: readonly LiveLinkForm[] = ['convertedCode', 'convertedUrl']

export function useLiveConverter() {
  const status = ref<ConversionStatus>('waiting')
  /** The content of the text box. */
  const text = ref('')
  /** The text to convert. After a conversion it is still the original text, until the user changes the text box. */
  let originalText = ''
  const form = ref<LiveLinkForm>('convertedCode')
  const isOpen = ref(false)
  const requests = trackLatestRequest()

  function write(value: string) {
    requests.cancel()
    status.value = 'waiting'
    text.value = value
    originalText = value
  }

  /** Converts the original text. `form` and `text` change together, and only if this succeeds. */
  async function convertInto(wanted: LiveLinkForm): Promise<void> {
    const isLatest = requests.start()
    const request = { allianceType: 'TB_LIVE', param: originalText, paramType: paramTypes.taobaoLiveText } as const
    // The request client has told the user why it failed.
    const reply = await whileLoading(() => platformLinkConversion(request), '转链中...', { back: 'stays' }).catch(
      () => undefined,
    )
    if (!reply || !isLatest()) return
    const { data } = reply
    const availableForm = [wanted, ...forms].find((each) => data[each])
    if (availableForm) {
      status.value = 'converted'
      form.value = availableForm
      text.value = data[availableForm] ?? ''
      toastDone('转链成功')
    } else {
      status.value = 'failed'
      toast('转链失败', { image: '/static/images/icon/zl_f.png' })
    }
  }
  const convert = () => convertInto(form.value)
  /** Resets the status before converting, so that an earlier result isn't mistaken for this one. */
  function convertAgain(): Promise<void> {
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
    const copied = await readTextFromOtherApp().catch(() => '')
    if (!copied) return
    write(copied)
    isOpen.value = true
    void convertAgain()
    emptyClipboard()
  }

  return { status, text, form, isOpen, write, convert, convertAgain, choose, clear, takeClipboard }
}
