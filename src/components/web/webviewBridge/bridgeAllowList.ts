/** What web pages may run by its name, beside the requests of the protocol. Each entry is a function of the app's own. */
export const bridgeAllowList: ReadonlyMap<string, (argument: unknown) => unknown> = new Map()
