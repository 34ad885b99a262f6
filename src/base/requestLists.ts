/** Requests whose answer, a link, opens in the native web view instead of the usual one. */
export const nativeWebviewApis: readonly string[] = ['/api/davEvo/orderFoodEntrance']

/** Requests that answer the entrance to a partner's service and change nothing. */
export const entranceApis: readonly string[] = ['/api/davEvo/orderFoodEntrance', '/api/davEvo/ticketEntrance']
