const mobileNumber = /^1[3-9]\d{9}$/

/** What is wrong with a typed mobile number, in words for the user. */
export const mobileProblem = (mobile: string): string | undefined => {
  if (!mobile) return '请输入手机号'
  if (!mobileNumber.test(mobile)) return '手机号码不正确'
}
