import { nav } from '@/router'

/** The query of the page on top. A page reads its own by `usePage()`, which stays right when others cover it. */
export const getCurrentPageOptions = (): Readonly<Record<string, string | undefined>> => nav.pages().at(-1)?.query ?? {}
