/**
 * The functions of the app that web pages may call by name, in addition to the protocol's requests.
 * There are none at the moment.
 */
export const bridgeAllowList: ReadonlyMap<string, (argument: unknown) => unknown> = new Map()
