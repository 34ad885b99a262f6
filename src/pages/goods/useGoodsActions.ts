import { PlainText } from '@/base/text'
import { copyWhenLoaded } from '@/common/clipboard/copyText'
import { customCopywriting } from '@/common/materials/customCopywriting'
import { buy, convertToShare } from '@/common/purchase'
import { useTapAction } from '@/common/taps/tapAction'
import { nav, showLoading, toast, usePage } from '@/router'
import { useUserStore } from '@/store/modules/user'
import { addGoodsCollection, cancelGoodsCollection } from './goodsRequests'
import { type GoodsDetail, goodsFootprint } from './useGoodsDetail'

/** Whether the platform's app recognises a copied command. For the other platforms, a link is copied. */
export const copiesCommand = (platform: string): boolean => platform === 'TAOBAO' || platform === 'DOUYIN'

/** The actions of the goods detail page. Each ignores further taps while it runs. */
export function useGoodsActions({ platform, goodsFromList, info, update, refresh }: GoodsDetail) {
  const user = useUserStore()
  const { id } = usePage().query

  const buyGoods = useTapAction(async () => {
    if (await user.ensureAuthorised(platform.value)) void buy(info.value)
  })
  const shareGoods = useTapAction(async () => {
    const coverImage = goodsFromList.image ?? ''
    if (await user.ensureAuthorised(platform.value))
      await nav.push('/pages/goods/share', { id, platform: platform.value, coverImage })
  })

  async function goodsShareText() {
    // Uses the page's id, as the share page does, because the goods' own record may contain another one.
    const link = await convertToShare({ ...info.value, originGoodsId: id })
    const text = await customCopywriting('short', info.value, link)
    if (text) return new PlainText(text)
    return copiesCommand(platform.value) ? link.convertedCode : link.convertedUrl
  }
  const copyGoodsShareText = useTapAction(async () => {
    if (!(await user.ensureAuthorised(platform.value))) return
    const loading = showLoading('请求中...')
    try {
      await copyWhenLoaded(loading.until(goodsShareText()), '已复制到剪切板')
    } finally {
      loading.hide()
    }
  })

  const toggleGoodsCollection = useTapAction(async () => {
    if (!user.isLogin) return nav.pushOnce('/pages/login/index')
    // The heart is empty until the goods have loaded. A tap on the empty heart must never remove a favourite.
    const wantsToAdd = !info.value.isCollected
    const goods = await refresh()
    if (!goods?.originGoodsId) return
    if (wantsToAdd && !goods.isCollected) await addGoodsCollection(goodsFootprint(goods))
    if (!wantsToAdd && goods.isCollected) await cancelGoodsCollection({ originGoodsId: goods.originGoodsId })
    update({ isCollected: wantsToAdd })
    toast(wantsToAdd ? '已收藏' : '已取消收藏')
  })

  return { buyGoods, shareGoods, copyGoodsShareText, toggleGoodsCollection }
}
