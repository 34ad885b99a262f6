import { isRecord } from './isRecord'

/** The keys of the remote settings that contain the agreements and, in the last two, tips. */
export const protocolKeys = {
  USER_AGREEMENT: 'app.protocol.user_agreement',
  PRIVACY_POLICY: 'app.protocol.privacy_policy',
  PERINFO_COLLECT: 'app.protocol.perinfo_collect',
  PERINFO_SHARE: 'app.protocol.perinfo_share',
  ACC_CANCEL_NOTICE: 'app.protocol.acc_cancel_notice',
  LJ_SERVICE: 'app.protocol.lj_service',
  CLOUD_BILLING: 'app.protocol.cloud_billing',
  WITHDRAW: 'app.protocol.withdraw',
  WITHHOLDING_TAX: 'app.protocol.withholding_tax',
  WITHDRAW_ALIPAY_TIP: 'app.withdraw.alipay.tip',
  HISTORY_INCOME_TIP: 'app.income.history.tip',
} as const

export interface ProtocolText {
  /** The title. */
  protocolName: string
  /** HTML or plain text. */
  content: string
}

type StoredProtocol = { protocolName?: unknown; content?: unknown }

const looksLikeProtocol = (value: unknown): value is StoredProtocol =>
  isRecord(value) && ('protocolName' in value || 'content' in value)

/**
 * Reads an agreement in any form in which operators may have saved it: an object, its JSON text (even if encoded twice
 * or broken by unescaped quotes in the body) or plain text.
 */
export function parseProtocolText(value: unknown, fallbackName = ''): ProtocolText {
  const read = (stored: StoredProtocol): ProtocolText => ({
    protocolName: String(stored.protocolName ?? '').trim() || fallbackName,
    content: String(stored.content ?? ''),
  })
  if (looksLikeProtocol(value)) return read(value)
  const text = typeof value === 'string' ? value.trim() : ''
  if (!text) return read({})
  try {
    const parsed: unknown = JSON.parse(text)
    const stored: unknown = typeof parsed === 'string' ? JSON.parse(parsed) : parsed
    return read(looksLikeProtocol(stored) ? stored : {})
  } catch {
    return read(text.startsWith('{') ? repairProtocol(text) : { content: text })
  }
}

/** Reads JSON text with unescaped quotes in the body, by taking everything up to the last `"}` as the body. */
function repairProtocol(text: string): StoredProtocol {
  if (!text.includes('"content"')) return {}
  const title = /"protocolName"\s*:\s*"((?:[^"\\]|\\.)*)"/s.exec(text)?.[1]
  const protocolName = title && unescapeJson(title)
  const start = /"content"\s*:\s*"/.exec(text)
  if (!start) return { protocolName }
  const from = start.index + start[0].length
  const to = text.lastIndexOf('"}')
  return to > from ? { protocolName, content: unescapeJson(text.slice(from, to)) } : {}
}

function unescapeJson(raw: string): string {
  try {
    return JSON.parse(`"${raw}"`) as string
  } catch {
    return raw
  }
}
