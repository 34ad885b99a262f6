import type { OneClickPage } from './plugin'

export type { OneClickPage }

const load = () => import('./plugin')

/** The error with which a one-click login rejects. */
export class OneClickFailure extends Error {
  constructor(
    message: string,
    /** 30008: the user tapped one of the app's own buttons on the page. 30003: they closed the page. */
    readonly code: number,
    /** The `provider` of the tapped button. */
    readonly provider = '',
  ) {
    super(message)
  }
}

/** Whether one-click login, a service of the mobile carriers, is possible now. This may take seconds. */
export async function isOneClickAvailable(): Promise<boolean> {
  try {
    const { OneClick } = await load()
    await OneClick.check()
    return true
  } catch {
    return false
  }
}

/** Shows the service's login page, which stays open until `closeOneClickPage`. Rejects with a `OneClickFailure`. */
export async function loginByOneClick(page: OneClickPage): Promise<{ accessToken: string; openid: string }> {
  try {
    const { OneClick } = await load()
    return await OneClick.login(page)
  } catch (error) {
    const { message, code, data } = error as { message: string; code?: string; data?: { provider?: string } }
    throw new OneClickFailure(message, Number(code) || 0, data?.provider)
  }
}

export const closeOneClickPage = async (): Promise<void> => (await load()).OneClick.close()
