import type { SampleUser } from './data/users'
import type { SampleState } from './state'

/** The data that the app sends, which is JSON of any form. */
// biome-ignore lint/suspicious/noExplicitAny: a handler reads the fields that its request is known to carry
export type Fields = Record<string, any>

export interface SampleRequest {
  /** The JSON body, or the form fields of an upload. */
  body: Fields
  query: Record<string, string>
  path: string
  headers: Headers
  /**
   * The signed-in user. A handler that reads this requires a user: without a valid token, the response
   * has the error code 2005.
   */
  readonly user: SampleUser
  /** For requests that also work without a signed-in user. */
  isSignedIn: boolean
  /** The current state of the sample. A handler may change it: for example, a login ends `tokenExpired`. */
  state: SampleState
}

/**
 * Returns the `data` of the response, or a whole `Response` for the few requests whose response has a different format.
 */
export type Handler = (request: SampleRequest) => unknown
/** For requests that require a signed-in user but don't use the user's data. */
export const forUser =
  (handler: Handler): Handler =>
  (request) => {
    void request.user
    return handler(request)
  }

export type Family = Record<`${'GET' | 'POST'} /api/${string}`, Handler>

/** The key of a request whose path is in the table `paths`: `[post(paths.bindWechat)]: …`. */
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

/** Ends the request with an error: `fail(1001, '商品不存在')`. */
export function fail(code: number | string, msg: string, hint?: string): never {
  throw new Failure(code, msg, hint)
}

/**
 * Returns the requested page of a list: by its number (`currentPage`), or by the id from the
 * previous page (`requestId`).
 */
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

/** For the few requests whose response has a `result` beside the data. */
export const done = (): Response => Response.json({ error: { code: 0, msg: 'success' }, result: true, data: true })
