/** Requests whose answer, a link, opens in the native web view instead of the usual one. */
export const nativeWebviewApis: readonly string[] = ['/api/davEvo/orderFoodEntrance']
