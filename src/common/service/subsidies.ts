import type { GoodsItem } from '@/base/goodsItem'
import { post, query } from './client'
import type { GoodsList } from './goodsLists'
import type { ListRequest } from './lists'
import { paths } from './paths'

/** queryParams: the activity's id and optionally an allianceType. */
export const fetchNewUserZeroPriceGoods = (body: ListRequest) =>
  query<GoodsList>(paths.fetchNewUserZeroPriceGoods, body)

/** Tells the gateway which of these goods the user has chosen. */
export const getNewPeopleZeroMoney = (goods: Pick<GoodsItem, 'originGoodsId' | 'allianceType'>) =>
  query('/api/homePage/getNewPeopleZeroMoney', goods)

/** Resolves with true if the user hasn't used their only new-user subsidy yet. */
export const checkNewUserSubsidy = () => query<boolean>(paths.checkNewUserSubsidy)

/** Signs the user up for all goods with a super subsidy. Resolves with the number of new sign-ups. */
export const registerAllSuperSubsidy = () =>
  post<{ registerCount?: number }>(paths.registerAllSuperSubsidy, undefined, { handlesNetworkError: true })
