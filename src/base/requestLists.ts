/** Requests whose answer, a link, opens in the native web view instead of the usual one. */
export const nativeWebviewApis: readonly string[] = ['/api/davEvo/orderFoodEntrance']

/** Requests whose answer, a link of Pinduoduo, is the user's own: he must have authorised it. */
export const pddLinkApis: readonly string[] = ['/api/roz/pdd/queryMasterStationLink', '/api/roz/pdd/queryActivityLink']

/** Requests that answer the entrance to a partner's service and change nothing. */
export const entranceApis: readonly string[] = ['/api/davEvo/orderFoodEntrance', '/api/davEvo/ticketEntrance']
