import type { SampleUser } from './data/users'
import type { SampleState } from './state'

/** What the app sends: JSON of any form. */
// biome-ignore lint/suspicious/noExplicitAny: a handler reads the fields that its request is known to carry
export type Fields = Record<string, any>

export interface SampleRequest {
  /** The JSON body; for an upload its form fields. */
  body: Fields
  query: Record<string, string>
  path: string
  headers: Headers
  /** The signed-in user. Reading it is what makes a request need one: without a valid token it answers code 2005. */
  readonly user: SampleUser
  /** For requests that also answer without a user. */
  isSignedIn: boolean
  /** The state that the sample was put into; a handler may change it (signing in ends `tokenExpired`). */
  state: SampleState
}

/** Answers with the envelope's `data`, or a whole `Response` for the few that have no such envelope. */
export type Handler = (request: SampleRequest) => unknown
/** For requests that need a signed-in user but don't read him. */
export const forUser =
  (handler: Handler): Handler =>
  (request) => {
    void request.user
    return handler(request)
  }

export type Family = Record<`${'GET' | 'POST'} /api/${string}`, Handler>

/** The key of a request whose path stands in a table: `[post(paths.bindWechat)]: …`. */
export const post = <Path extends `/api/${string}`>(path: Path): `POST ${Path}` => `POST ${path}`

/** The requests of one family, by method and path. */
export const family = (handlers: Family): Family => handlers

export class Failure extends Error {
  constructor(
    readonly code: number | string,
    readonly msg: string,
    readonly hint?: string,
  ) {
    super(msg)
  }
}

/** Answers with a failure: `fail(1001, '商品不存在')`. */
export function fail(code: number | string, msg: string, hint?: string): never {
  throw new Failure(code, msg, hint)
}

/** The page of a list that the request asks for: by number (`currentPage`), or by the id that the previous page gave (`requestId`). */
export const paged = <T>(list: readonly T[], request: Fields) => {
  const byId = 'requestId' in request
  const page = Number((byId ? request.requestId : (request.currentPage ?? request.pageNo ?? request.page)) || 1)
  const size = Number(request.pageSize ?? request.size ?? 20)
  const resultList = page < 1 ? [] : list.slice((page - 1) * size, page * size)
  return {
    resultList,
    total: list.length,
    totalCount: list.length,
    ...(byId && { requestId: page > 0 && page * size < list.length ? page + 1 : -1 }),
  }
}

/** For the few requests whose envelope says beside the data whether it was done. */
export const done = (): Response => Response.json({ error: { code: 0, msg: 'success' }, result: true, data: true })
