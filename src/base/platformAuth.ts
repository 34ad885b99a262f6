/** Platforms whose authorisation the user can lack, and the field of his profile that tells: 0 is missing. */
export const platformAuthFields: Readonly<Record<string, 'taobaoAuth' | 'pddAuth' | 'vip' | 'jdAuth' | undefined>> = {
  TAOBAO: 'taobaoAuth',
  PDD: 'pddAuth',
  VIP: 'vip',
  JD: 'jdAuth',
}
