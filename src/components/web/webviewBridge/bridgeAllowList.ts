/** The functions that web pages may call by name, in addition to the protocol's requests. All entries are functions of the app itself. */
export const bridgeAllowList: ReadonlyMap<string, (argument: unknown) => unknown> = new Map()
