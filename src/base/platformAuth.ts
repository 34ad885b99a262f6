/**
 * The platforms that a user has to authorise. For each, the field of the user's profile that is 0
 * as long as they haven't.
 */
export const platformAuthFields: Readonly<Record<string, 'taobaoAuth' | 'pddAuth' | 'vip' | 'jdAuth' | undefined>> = {
  TAOBAO: 'taobaoAuth',
  PDD: 'pddAuth',
  VIP: 'vip',
  JD: 'jdAuth',
}

/** Any value other than 0 counts as authorised, even a missing one. */
export function lacksAuth(user: object, platform: string): boolean {
  const field = platformAuthFields[platform]
  return field !== undefined && String((user as Record<string, unknown>)[field]) === '0'
}
