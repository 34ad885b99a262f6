import type { GoodsItem } from '@/base/goodsItem'
import { post, query } from './client'
import type { GoodsList } from './goodsLists'
import type { ListRequest } from './lists'
import { paths } from './paths'

/** queryParams: the activity's id and, where wanted, an allianceType. */
export const fetchNewUserZeroPriceGoods = (body: ListRequest) => query<GoodsList>(paths.fetchNewUserZeroPriceGoods, body)

/** Tells which of them the user has chosen. */
export const getNewPeopleZeroMoney = (goods: Pick<GoodsItem, 'originGoodsId' | 'allianceType'>) =>
  query('/api/homePage/getNewPeopleZeroMoney', goods)

/** True while the user's one new-user subsidy is still to be had. */
export const checkNewUserSubsidy = () => query<boolean>(paths.checkNewUserSubsidy)

/** Signs the user up for every super-subsidy goods item; answers how many were new. */
export const registerAllSuperSubsidy = () =>
  post<{ registerCount?: number }>(paths.registerAllSuperSubsidy, undefined, { isLossTold: true })
