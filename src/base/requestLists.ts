/** Requests that return a link which has to open in the native web view instead of the usual one. */
export const nativeWebviewApis: readonly string[] = ['/api/davEvo/orderFoodEntrance']

/** Requests that return the user's own Pinduoduo link. The user must have authorised Pinduoduo before. */
export const pddLinkApis: readonly string[] = ['/api/roz/pdd/queryMasterStationLink', '/api/roz/pdd/queryActivityLink']

/** Requests that only return the link to a partner's service, without changing anything. */
export const entranceApis: readonly string[] = ['/api/davEvo/orderFoodEntrance', '/api/davEvo/ticketEntrance']
