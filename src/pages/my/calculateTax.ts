import { query } from '@/common/service/client'
import { withPoint } from '@/components/input/digits'

export interface MonthlyIncome {
  month: number
  monthlyIncome: string
}
/** As the gateway writes the figures. */
export interface TaxCalculationResult {
  deductionAmount?: number | string
  totalIncome?: number | string
  taxRate?: number | string
  quickDeduction?: number | string
  taxableIncome?: number | string
  currentMonth?: number | string
  currentMonthTax?: number | string
}
export const calculateTax = (months: MonthlyIncome[]) => query<TaxCalculationResult>('/api/finUserAccount/calculateTax', months)

const longest = 9

/**
 * What the field of a month keeps: digits, one point and two decimals, nine characters in all. A point at the end stays while one
 * types: ".5" must not become 5.
 */
export function sanitizeMonthlyIncomeInput(text: string): string {
  const [whole = '', ...parts] = withPoint(text)
    .replace(/[^\d.]/g, '')
    .split('.')
  const decimals = parts.join('').slice(0, 2)
  if (!decimals) return `${whole}${parts.length ? '.' : ''}`.slice(0, longest)
  return `${(whole || '0').slice(0, longest - 1 - decimals.length)}.${decimals}`
}

/** The months with an income, by what was typed for each of the twelve. */
export const monthsWithIncome = (amounts: readonly string[]): MonthlyIncome[] =>
  amounts.flatMap((monthlyIncome, place) => (Number(monthlyIncome) > 0 ? [{ month: place + 1, monthlyIncome }] : []))
