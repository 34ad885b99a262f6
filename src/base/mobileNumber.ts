const mobileNumber = /^1[3-9]\d{9}$/

/** Returns an error message for the user if the mobile number isn't valid, otherwise undefined. */
export const mobileProblem = (mobile: string): string | undefined => {
  if (!mobile) return '请输入手机号'
  if (!mobileNumber.test(mobile)) return '手机号码不正确'
}
