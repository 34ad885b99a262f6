/** Requests whose answer, a link, opens in the native web view instead of the usual one. */
export const nativeWebviewApis: readonly string[] = ['/api/davEvo/orderFoodEntrance']

/** Lists that JD answers only to users who have authorised it: the request client asks for that first. */
export const jdAuthCheckedApis: readonly string[] = [
  '/api/roz/jd/querySearchGoodsWaterfall',
  '/api/roz/jd/queryMenuGoodsList',
  '/api/roz/jd/queryGoodsWaterfall',
]
