import type { GoodsItem } from '@/base/goodsItem'
import { checkNewUserSubsidy } from '@/common/service/subsidies'
import { whileLoading } from '@/common/taps/whileLoading'
import { ask } from '@/router'
import { useUserStore } from '@/store/modules/user'
import { buy } from '.'

/** Buys goods that the platform pays for new users. Each user can only do that once, so they must confirm it first. */
export async function buyAsNewUser(goods: GoodsItem): Promise<void> {
  if (!(await useUserStore().ensureAuthorised(goods.allianceType ?? ''))) return
  const { data: isAvailable } = await whileLoading(checkNewUserSubsidy)
  const isConfirmed = await ask({
    title: '温馨提示',
    content: isAvailable
      ? '每人仅限1次补贴，订单退款补贴次数不恢复，请确认是否消耗补贴次数。'
      : '您的新人首单福利已失效。',
    confirmText: isAvailable ? '去抢购' : '我知道了',
    showCancel: false,
    closeBeside: true,
  })
  if (isConfirmed && isAvailable) void buy(goods)
}
