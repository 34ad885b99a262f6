/** Platforms whose authorisation the user can lack, and the field of his profile that tells: 0 is missing. */
export const platformAuthFields: Readonly<Record<string, 'taobaoAuth' | 'pddAuth' | 'vip' | 'jdAuth' | undefined>> = {
  TAOBAO: 'taobaoAuth',
  PDD: 'pddAuth',
  VIP: 'vip',
  JD: 'jdAuth',
}

/** Whatever else stands there, also nothing, counts as authorised. */
export function lacksAuth(user: object, platform: string): boolean {
  const field = platformAuthFields[platform]
  return field !== undefined && String((user as Record<string, unknown>)[field]) === '0'
}
