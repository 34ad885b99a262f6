import { PlainText } from '@/base/text'
import { copyAnswer } from '@/common/clipboard/copyText'
import { customCopywriting } from '@/common/materials/customCopywriting'
import { buy, convertToShare } from '@/common/purchase'
import { useTapAction } from '@/common/taps/tapAction'
import { nav, showLoading, toast, usePage } from '@/router'
import { pushOnce } from '@/router/pushOnce'
import { useUserStore } from '@/store/modules/user'
import { addGoodsCollection, cancelGoodsCollection } from './goodsDetail'
import { type GoodsDetail, goodsFootprint } from './useGoodsDetail'

/** Platforms whose apps recognise a copied command; the others take a link. */
export const copiesCommand = (platform: string): boolean => platform === 'TAOBAO' || platform === 'DOUYIN'

/** What the user can do with the goods. None of it can be started twice. */
export function useGoodsActions({ platform, parked, info, update, refresh }: GoodsDetail) {
  const user = useUserStore()
  const { id } = usePage().query

  const buyGoods = useTapAction(async () => {
    if (await user.isAuthorised(platform.value)) void buy(info.value)
  })
  const shareGoods = useTapAction(async () => {
    const coverImage = parked.image ?? ''
    if (await user.isAuthorised(platform.value)) await nav.push('/pages/goods/share', { id, platform: platform.value, coverImage })
  })

  async function goodsShareText() {
    // As the share page does; the goods may name another id.
    const link = await convertToShare({ ...info.value, originGoodsId: id })
    const text = await customCopywriting('short', info.value, link)
    return text ? new PlainText(text) : copiesCommand(platform.value) ? link.convertedCode : link.convertedUrl
  }
  const copyGoodsShareText = useTapAction(async () => {
    if (!(await user.isAuthorised(platform.value))) return
    const loading = showLoading('请求中...')
    try {
      await copyAnswer(loading.until(goodsShareText()), '已复制到剪切板')
    } finally {
      loading.hide()
    }
  })

  const toggleGoodsCollection = useTapAction(async () => {
    if (!user.isLogin) return pushOnce('/pages/login/index')
    // The heart is empty until the goods have come: who fills it doesn't want to lose them.
    const isCollected = !info.value.isCollected
    const goods = await refresh()
    if (!goods?.originGoodsId) return
    const { originGoodsId } = goods
    if (Boolean(goods.isCollected) !== isCollected)
      await (isCollected ? addGoodsCollection(goodsFootprint(goods)) : cancelGoodsCollection({ originGoodsId }))
    update({ isCollected })
    toast(isCollected ? '已收藏' : '已取消收藏')
  })

  return { buyGoods, shareGoods, copyGoodsShareText, toggleGoodsCollection }
}
