import dayjs from 'dayjs'
import type { DictionaryItem } from '@/common/service/systemParam'
import { loadDict } from '@/common/settings/dictionary'

/** The time that one point of a trend covers: 0 is an hour, 1 a day, 2 a month. */
export type Granularity = 0 | 1 | 2

/** A period that a report can cover. */
export interface DateRangeTab {
  name: string
  key?: string
  granularity: Granularity
  rangeType: string
  /** The number of days, for the range type "lastDays". */
  days?: number
}

export const defaultDateTabs: readonly DateRangeTab[] = [
  { name: '今日', key: 'today', granularity: 0, rangeType: 'today' },
  { name: '昨日', key: 'yesterday', granularity: 0, rangeType: 'yesterday' },
  { name: '近7日', key: 'last7days', granularity: 1, rangeType: 'lastDays', days: 7 },
  { name: '近30日', key: 'last30days', granularity: 1, rangeType: 'lastDays', days: 30 },
  { name: '今年', key: 'thisYear', granularity: 2, rangeType: 'thisYear' },
  { name: '近一年', key: 'lastYear', granularity: 2, rangeType: 'lastYear' },
]

function parseValue(value: unknown): Record<string, unknown> {
  try {
    return Object(typeof value === 'string' ? JSON.parse(value) : value)
  } catch {
    return {}
  }
}

/** Returns undefined for an entry that doesn't describe a period. */
function parseDateTabItem({ itemKey, itemLabel, itemValue }: DictionaryItem): DateRangeTab | undefined {
  const { granularity, rangeType, days } = parseValue(itemValue)
  if (!rangeType || !Number.isFinite(Number(granularity ?? Number.NaN))) return
  return {
    name: itemLabel || itemKey || '',
    key: itemKey,
    granularity: Number(granularity) as Granularity,
    rangeType: String(rangeType),
    ...(Number.isFinite(Number(days)) && Number(days) > 0 && { days: Number(days) }),
  }
}

/** Loads the periods that operators have set. Resolves with the default ones if there are none. Never rejects. */
export async function loadDateTabs(): Promise<readonly DateRangeTab[]> {
  const items = await loadDict('IncomeHistoryDateTab').catch(() => [])
  const sorted = [...items].sort((a, b) => (Number(a.sort) || 0) - (Number(b.sort) || 0))
  const tabs = sorted.flatMap((item) => parseDateTabItem(item) ?? [])
  return tabs.length ? tabs : defaultDateTabs
}

/** Returns a period as the report requests expect it: `endTime` is the first moment after the period. */
export function resolveDateRange({ rangeType, days = 7 }: DateRangeTab) {
  const today = dayjs().startOf('day')
  const starts: Record<string, dayjs.Dayjs | undefined> = {
    yesterday: today.subtract(1, 'day'),
    lastDays: today.subtract(days - 1, 'day'),
    thisYear: today.startOf('year'),
    // The twelve months up to today, not the previous calendar year.
    lastYear: today.subtract(1, 'year'),
  }
  const end = rangeType === 'yesterday' ? today : today.add(1, 'day')
  const format = (time: dayjs.Dayjs) => time.format('YYYY-MM-DD HH:mm:ss')
  return { startTime: format(starts[rangeType] ?? today), endTime: format(end) }
}
