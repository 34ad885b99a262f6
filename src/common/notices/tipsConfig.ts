import { ref, shallowRef } from 'vue'
import { getByKey } from '@/common/service/systemParam'
import { readRemoteSetting } from '@/common/settings/remoteSetting'

export interface TipLink {
  text: string
  url: string
}

/** What operators tell the identity types of its list: 1 a natural person, 2 an individual business, 3 a company. */
export interface Tip {
  /** A list, or a text that holds them. */
  type?: readonly (number | string)[] | string
  title?: string
  show?: boolean
  /** Markup with names in double braces, in whose place a value goes. */
  content?: string
  authLink?: Partial<TipLink>
  Link?: Partial<TipLink>[]
}
/** Tips, or agreements, under any names: the first one for an identity type counts. */
export type TipsConfig = Readonly<Record<string, Tip | null>>

/** Withdrawals go through a partner who checks identities; switched off, the older texts hold. */
const yzhWithdrawEnableKey = 'yzh_withdraw_enable'
export const identityTopPromptKey = 'app.identity.auth.top.prompt'
export const verifiedTopPromptKey = 'app.authentication.verified.top.prompt'
const withdrawAgreementKey = 'app.withdraw.agreement'

/** Where the older texts stand. */
const legacyTipKeys: Readonly<Record<string, string>> = {
  [identityTopPromptKey]: `${identityTopPromptKey}.legacy`,
  [verifiedTopPromptKey]: `${verifiedTopPromptKey}.legacy`,
  [withdrawAgreementKey]: `${withdrawAgreementKey}.legacy`,
}

/** A text that is no number counts, too. */
const isNonZeroValue = (value: unknown): boolean => value !== undefined && value !== null && value !== '' && Number(value) !== 0

export async function isYzhWithdrawEnabled(): Promise<boolean> {
  try {
    const { data } = await getByKey(yzhWithdrawEnableKey)
    return isNonZeroValue(data && typeof data === 'object' ? data.paramValue : data)
  } catch {
    return false
  }
}

export const readTips = (key: string): Promise<TipsConfig | null> =>
  readRemoteSetting<TipsConfig | null>(key, null, { check: (value) => typeof value === 'object' })

/** `const { tipsConfig, load } = loadTipsConfig(identityTopPromptKey)`: null until `load()` has found one. It never fails. */
export function loadTipsConfig(key: string) {
  const tipsConfig = shallowRef<TipsConfig | null>(null)
  const loading = ref(false)
  async function load(): Promise<void> {
    loading.value = true
    tipsConfig.value = await readTips((await isYzhWithdrawEnabled()) ? key : (legacyTipKeys[key] ?? key))
    loading.value = false
  }
  return { tipsConfig, loading, load }
}

/** What a user agrees to when he withdraws: the `Link` entries of his identity type's tip. */
export const loadWithdrawAgreement = () => loadTipsConfig(withdrawAgreementKey)

export const findTipByType = (config: TipsConfig | null, identityType: number | undefined): Tip | null =>
  (identityType && Object.values(config ?? {}).find((tip) => String(tip?.type ?? '').includes(String(identityType)))) || null

export const fillTipContent = (
  config: TipsConfig | null,
  identityType: number | undefined,
  values: Readonly<Record<string, unknown>>,
): string =>
  (findTipByType(config, identityType)?.content ?? '').replace(/\{\{\s*(\w+)\s*\}\}/g, (_, name: string) => String(values[name] ?? ''))

const isLink = (link: Partial<TipLink> | null | undefined): link is TipLink => Boolean(link?.text && link.url)

export function getTipAuthLink(config: TipsConfig | null, identityType: number | undefined): TipLink | undefined {
  const link = findTipByType(config, identityType)?.authLink
  return isLink(link) && link.url !== 'false' ? link : undefined
}

/** Those of a tip that lead somewhere. */
export const tipLinks = (tip: Tip | null): TipLink[] => (tip?.Link ?? []).filter(isLink)
