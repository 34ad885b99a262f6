import { query } from '@/common/service/client'
import { withPoint } from '@/components/input/digits'

export interface MonthlyIncome {
  month: number
  monthlyIncome: string
}
/** The gateway sends the figures as numbers or as formatted texts. */
export interface TaxCalculationResult {
  deductionAmount?: number | string
  totalIncome?: number | string
  taxRate?: number | string
  quickDeduction?: number | string
  taxableIncome?: number | string
  currentMonth?: number | string
  currentMonthTax?: number | string
}
export const calculateTax = (months: MonthlyIncome[]) =>
  query<TaxCalculationResult>('/api/finUserAccount/calculateTax', months)

const maxLength = 9

/**
 * Cleans up the text in the field of a month: digits with one point and at most two decimals, nine characters in all. A
 * point at the end is kept while the user is typing. Otherwise typing ".5" would result in 5.
 */
export function sanitizeMonthlyIncomeInput(text: string): string {
  const [whole = '', ...parts] = withPoint(text)
    .replace(/[^\d.]/g, '')
    .split('.')
  const decimals = parts.join('').slice(0, 2)
  if (!decimals) return `${whole}${parts.length ? '.' : ''}`.slice(0, maxLength)
  return `${(whole || '0').slice(0, maxLength - 1 - decimals.length)}.${decimals}`
}

/** Returns the months that have an income. `amounts` are the texts typed for all twelve months. */
export const monthsWithIncome = (amounts: readonly string[]): MonthlyIncome[] =>
  amounts
    .map((monthlyIncome, index) => ({ month: index + 1, monthlyIncome }))
    .filter(({ monthlyIncome }) => Number(monthlyIncome) > 0)
