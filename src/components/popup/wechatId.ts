const wechatIdPattern = /^[\w-]{6,20}$/

/** Returns the error message for an invalid WeChat id, and `undefined` for a valid one. */
export function wechatIdProblem(wechatId: string): string | undefined {
  if (!wechatId.trim()) return '请输入微信号'
  if (!wechatIdPattern.test(wechatId)) return '微信号必须是6-20位字符，可以是字母、数字、下划线或减号组合而成'
}
