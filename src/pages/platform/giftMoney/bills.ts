import { reactive } from 'vue'
import { moneyRounded, toDecimal } from '@/base/numbers'
import { alipayWithdrawDetail, type GiftMoneyBillRecord } from './account'

const incomeBizTypes = ['1', '5', '7', '8']
export const isIncome = ({ bizType }: GiftMoneyBillRecord): boolean => incomeBizTypes.includes(String(bizType))

/**
 * Formats the amount, such as "+1,234.50". The sign follows from `bizType`, because the gateway may send
 * expenses without a minus.
 */
export function signedAmountText(record: GiftMoneyBillRecord): string {
  const sign = isIncome(record) ? '+' : '-'
  const amount = moneyRounded(toDecimal(record.amount)?.abs())
  const withCommas = amount.replace(/\B(?=(\d{3})+\.)/g, ',')
  return sign + withCommas
}

const detailsKinds: Readonly<Record<number, 'refunds' | 'reason' | undefined>> = {
  30: 'refunds',
  40: 'refunds',
  60: 'reason',
}
/** What the user can open for a withdrawal: its refunds, or the reason why it failed. */
export const withdrawalDetailsKind = ({ withdrawStatus }: GiftMoneyBillRecord) => detailsKinds[Number(withdrawStatus)]

/** The reasons why withdrawals have failed, by withdrawal number. It only contains those that the user has opened. */
export function useFailReasons() {
  const reasons = reactive(new Map<string, string>())
  const loading = new Set<string>()

  /** Loads and shows a reason, or hides it if it is visible. Never rejects. */
  async function toggle(withdrawNo: string): Promise<void> {
    if (reasons.delete(withdrawNo) || loading.has(withdrawNo)) return
    loading.add(withdrawNo)
    try {
      const { data } = await alipayWithdrawDetail({ withdrawNo })
      reasons.set(withdrawNo, data?.failReason?.trim() || '暂无失败原因')
    } catch {
      // The request client has shown a toast. The next tap tries again.
    } finally {
      loading.delete(withdrawNo)
    }
  }
  return { reasons, toggle }
}

/** The colour in which a refund's status is shown, by `status`. */
const refundColors: Readonly<Record<number, string | undefined>> = { 1: '#07C160', 2: '#FF2D35', 3: '#FF8400' }
export const refundColor = (status: unknown): string => refundColors[Number(status)] ?? '#666666'
