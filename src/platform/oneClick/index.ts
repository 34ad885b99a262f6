import type { OneClickPage } from './plugin'

export type { OneClickPage }

const load = () => import('./plugin')

/** Why a one-click login ended without a user. */
export class OneClickFailure extends Error {
  constructor(
    message: string,
    /** 30008: one of the page's own buttons was tapped. 30003: the user closed the page. */
    readonly code: number,
    /** Of the tapped button. */
    readonly provider = '',
  ) {
    super(message)
  }
}

/** Whether the carriers' one-click login can be started now. May take seconds. */
export async function isOneClickAvailable(): Promise<boolean> {
  try {
    await (await load()).OneClick.check()
    return true
  } catch {
    return false
  }
}

/** Shows the service's page; it stays until `closeOneClickPage`. Fails with a `OneClickFailure`. */
export async function loginByOneClick(page: OneClickPage): Promise<{ accessToken: string; openid: string }> {
  try {
    return await (await load()).OneClick.login(page)
  } catch (error) {
    const { message, code, data } = error as { message: string; code?: string; data?: { provider?: string } }
    throw new OneClickFailure(message, Number(code) || 0, data?.provider)
  }
}

export const closeOneClickPage = async (): Promise<void> => (await load()).OneClick.close()
