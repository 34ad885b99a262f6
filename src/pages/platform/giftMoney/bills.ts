import { reactive } from 'vue'
import { moneyRounded, toDecimal } from '@/base/numbers'
import { alipayWithdrawDetail, type GiftMoneyBillRecord } from './account'

const incomeBizTypes = ['1', '5', '7', '8']
export const isIncome = ({ bizType }: GiftMoneyBillRecord): boolean => incomeBizTypes.includes(String(bizType))

/** "+1,234.50". The sign says which way the money went, however the gateway writes the amount. */
export const movedText = (record: GiftMoneyBillRecord): string =>
  `${isIncome(record) ? '+' : '-'}${moneyRounded(toDecimal(record.amount)?.abs()).replace(/\B(?=(\d{3})+\.)/g, ',')}`

const moreByStatus: Readonly<Record<number, 'refunds' | 'reason' | undefined>> = { 30: 'refunds', 40: 'refunds', 60: 'reason' }
/** What else can be told of a withdrawal. */
export const moreOf = ({ withdrawStatus }: GiftMoneyBillRecord) => moreByStatus[Number(withdrawStatus)]

/** Why withdrawals have failed, by their number, for those where the user wants to see it. */
export function useFailReasons() {
  const reasons = reactive(new Map<string, string>())
  const asked = new Set<string>()

  /** Hides a reason that shows. Never fails. */
  async function toggle(withdrawNo: string): Promise<void> {
    if (reasons.delete(withdrawNo) || asked.has(withdrawNo)) return
    asked.add(withdrawNo)
    try {
      const { data } = await alipayWithdrawDetail({ withdrawNo })
      reasons.set(withdrawNo, data?.failReason?.trim() || '暂无失败原因')
    } catch {
      // The client has said why. The next tap asks again.
    } finally {
      asked.delete(withdrawNo)
    }
  }
  return { reasons, toggle }
}

/** What became of a refund, by `status`: the colour of its name. */
const refundColors: Readonly<Record<number, string | undefined>> = { 1: '#07C160', 2: '#FF2D35', 3: '#FF8400' }
export const refundColor = (status: unknown): string => refundColors[Number(status)] ?? '#666666'
