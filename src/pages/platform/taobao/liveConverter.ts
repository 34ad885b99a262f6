import { ref } from 'vue'
import { emptyClipboard } from '@/common/clipboard/copyText'
import { isOwnResult } from '@/common/clipboard/ownResult'
import { latest } from '@/common/latest'
import { paramTypes, platformLinkConversion } from '@/common/service/convertLink'
import { whileLoading } from '@/common/whileLoading'
import type { ConversionStatus } from '@/components/input/converter-card.vue'
import { readClipboard } from '@/platform/clipboard'
import { toast } from '@/router'
import { useUserStore } from '@/store/modules/user'

/** What the user can have in place of a text from a live room: a command, or an address. */
export type LiveLinkForm = 'convertedCode' | 'convertedUrl'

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
    text.value = value
    originalText = value
  }

  async function convert(): Promise<void> {
    const isLatest = ask()
    const request = { allianceType: 'TB_LIVE', param: originalText, paramType: paramTypes.taobaoLiveText } as const
    // Why it failed, the user knows by then.
    const reply = await whileLoading(() => platformLinkConversion(request), '转链中...').catch(() => undefined)
    if (!reply?.data || !isLatest()) return
    const { convertedCode, convertedUrl } = reply.data
    if (convertedCode || convertedUrl) {
      status.value = 'converted'
      text.value = reply.data[form.value] ?? ''
      toast('转链成功', { image: '/static/images/icon/zl_s.png' })
    } else {
      status.value = 'failed'
      toast('转链失败', { image: '/static/images/icon/zl_f.png' })
    }
  }
  /** Nothing that was converted before may pass for this one. */
  function convertAnew(): Promise<void> {
    status.value = 'waiting'
    return convert()
  }
  function choose(wanted: LiveLinkForm) {
    form.value = wanted
    void convert()
  }
  function clear() {
    ask()
    write('')
    status.value = 'waiting'
    isOpen.value = false
  }

  async function takeClipboard(): Promise<void> {
    if (!useUserStore().isLogin) return
    const copied = await readClipboard().catch(() => '')
    if (!copied.trim() || isOwnResult(copied)) return
    write(copied)
    isOpen.value = true
    void convertAnew()
    emptyClipboard()
  }

  return { status, text, form, isOpen, write, convert, convertAnew, choose, clear, takeClipboard }
}
