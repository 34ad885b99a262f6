import { ref, shallowRef } from 'vue'
import { isFilled } from '@/base/isFilled'
import { getByKey } from '@/common/service/systemParam'
import { readRemoteSetting } from '@/common/settings/remoteSetting'

export interface TipLink {
  text: string
  url: string
}

/**
 * A notice that operators wrote for the identity types in `type`: 1 is a natural person, 2 an
 * individual business, 3 a company.
 */
export interface Tip {
  /** A list, or a text that contains the numbers. */
  type?: readonly (number | string)[] | string
  title?: string
  show?: boolean
  /** Markup with placeholders in double braces. */
  content?: string
  authLink?: Partial<TipLink>
  Link?: Partial<TipLink>[]
}
/** Tips or agreements under any keys. The first one for the user's identity type is used. */
export type TipsConfig = Readonly<Record<string, Tip | null>>

/** The switch for withdrawals through a partner who checks identities. When it is off, the older texts are used. */
const yzhWithdrawEnableKey = 'yzh_withdraw_enable'
export const identityTopPromptKey = 'app.identity.auth.top.prompt'
export const verifiedTopPromptKey = 'app.authentication.verified.top.prompt'
const withdrawAgreementKey = 'app.withdraw.agreement'

/** The settings with the older texts. */
const legacyTipKeys: Readonly<Record<string, string>> = {
  [identityTopPromptKey]: `${identityTopPromptKey}.legacy`,
  [verifiedTopPromptKey]: `${verifiedTopPromptKey}.legacy`,
  [withdrawAgreementKey]: `${withdrawAgreementKey}.legacy`,
}

/** Also true for a text that isn't a number. */
const isNonZeroValue = (value: unknown): boolean => isFilled(value) && Number(value) !== 0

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

/**
 * `const { tipsConfig, load } = loadTipsConfig(identityTopPromptKey)`: `tipsConfig` is null until `load()` has found a
 * valid setting. `load()` never rejects.
 */
export function loadTipsConfig(key: string) {
  const tipsConfig = shallowRef<TipsConfig | null>(null)
  const loading = ref(false)
  async function load(): Promise<void> {
    loading.value = true
    const isEnabled = await isYzhWithdrawEnabled()
    tipsConfig.value = await readTips(isEnabled ? key : (legacyTipKeys[key] ?? key))
    loading.value = false
  }
  return { tipsConfig, loading, load }
}

/**
 * The agreements that the user accepts when they withdraw money: the `Link` entries of the tip for their identity type.
 */
export const loadWithdrawAgreement = () => loadTipsConfig(withdrawAgreementKey)

export function findTipByType(config: TipsConfig | null, identityType: number | undefined): Tip | null {
  if (!identityType) return null
  const tips = Object.values(config ?? {})
  return tips.find((tip) => String(tip?.type ?? '').includes(String(identityType))) ?? null
}

export const fillTipContent = (
  config: TipsConfig | null,
  identityType: number | undefined,
  values: Readonly<Record<string, unknown>>,
): string =>
  (findTipByType(config, identityType)?.content ?? '').replace(/\{\{\s*(\w+)\s*\}\}/g, (_, name: string) =>
    String(values[name] ?? ''),
  )

const isLink = (link: Partial<TipLink> | null | undefined): link is TipLink => Boolean(link?.text && link.url)

export function getTipAuthLink(config: TipsConfig | null, identityType: number | undefined): TipLink | undefined {
  const link = findTipByType(config, identityType)?.authLink
  return isLink(link) && link.url !== 'false' ? link : undefined
}

/** Returns the links of a tip that have a text and a URL. */
export const tipLinks = (tip: Tip | null): TipLink[] => (tip?.Link ?? []).filter(isLink)
