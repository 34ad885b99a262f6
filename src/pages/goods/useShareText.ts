import { computed, type Ref, ref, watch } from 'vue'
import type { GoodsItem, LinkConversionResult } from '@/base/goodsItem'
import { customCopywriting } from '@/common/materials/customCopywriting'
import { useUserStore } from '@/store/modules/user'
import { builtInShareText, goodsShareOptions, goodsShareText, neededOption } from './shareText'

/** In ms. For this long, an operators' text that hasn't loaded in time can still replace the built-in one. */
const lateTextTimeout = 60_000

/**
 * The text that is shared with a goods item: the operators' text or a built-in one, then the lines that the user has
 * ticked. It is composed again whenever one of these changes, which replaces what the user has typed.
 */
export function useShareText(platform: string, goods: Ref<GoodsItem>) {
  const options = computed(() => goodsShareOptions(platform, goods.value, useUserStore().userInfo))
  const ticked = ref<string[]>([])
  const operatorsText = ref('')
  const composed = computed(() => {
    const builtInText = goods.value.originGoodsId ? builtInShareText(platform, goods.value) : ''
    return goodsShareText(operatorsText.value || builtInText, options.value, ticked.value)
  })

  const text = ref('')
  watch(
    composed,
    () => {
      text.value = composed.value
    },
    { immediate: true, flush: 'sync' },
  )
  const hasTyped = () => text.value !== composed.value

  /** Replaces the built-in text and the line that was added to it, but keeps what the user has typed. */
  function takeOperatorsText(loaded: string, addedLine?: string): void {
    const typed = hasTyped() ? text.value : undefined
    operatorsText.value = loaded
    ticked.value = ticked.value.filter((line) => line !== addedLine)
    if (typed !== undefined) text.value = typed
  }

  /**
   * Chooses the text once the goods and the user's link have loaded, and resolves when it is ready to be shared. If
   * the operators' text doesn't load in time, the built-in one stays. For Taobao goods, that one lacks the command, so
   * the line with it is ticked.
   */
  async function chooseText(loadedGoods: GoodsItem, link: LinkConversionResult): Promise<void> {
    const neededLine = neededOption(options.value)?.value
    if (platform === 'DOUYIN' && neededLine) ticked.value = [neededLine]
    const loaded = await customCopywriting('full', loadedGoods, link)
    if (loaded) return takeOperatorsText(loaded)
    if (!neededLine || ticked.value.includes(neededLine) || hasTyped()) return
    ticked.value = [...ticked.value, neededLine]
    void customCopywriting('full', loadedGoods, link, lateTextTimeout).then((late) => {
      if (late) takeOperatorsText(late, neededLine)
    })
  }

  return { options, ticked, text, chooseText }
}
