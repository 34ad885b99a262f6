import dayjs from 'dayjs'
import type { DictionaryItem } from '@/common/service/systemParam'
import { loadDict } from '@/common/settings/dictionary'

/** What one point of a trend stands for: an hour, a day, a month. */
export type Granularity = 0 | 1 | 2

/** A period that a report can cover. */
export interface DateRangeTab {
  name: string
  key?: string
  granularity: Granularity
  rangeType: string
  /** Of "lastDays". */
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

function parsed(value: unknown): Record<string, unknown> {
  try {
    return Object(typeof value === 'string' ? JSON.parse(value) : value)
  } catch {
    return {}
  }
}

/** Nothing for an entry that tells no period. */
function parseDateTabItem({ itemKey, itemLabel, itemValue }: DictionaryItem): DateRangeTab | undefined {
  const { granularity, rangeType, days } = parsed(itemValue)
  if (!rangeType || !Number.isFinite(Number(granularity ?? Number.NaN))) return
  return {
    name: itemLabel || itemKey || '',
    key: itemKey,
    granularity: Number(granularity) as Granularity,
    rangeType: String(rangeType),
    ...(Number.isFinite(Number(days)) && Number(days) > 0 && { days: Number(days) }),
  }
}

/** The periods that operators offer; without any, the built-in ones. Never fails. */
export async function loadDateTabs(): Promise<readonly DateRangeTab[]> {
  const items = await loadDict('IncomeHistoryDateTab').catch(() => [])
  const sorted = [...items].sort((a, b) => (Number(a.sort) || 0) - (Number(b.sort) || 0))
  const tabs = sorted.flatMap((item) => parseDateTabItem(item) ?? [])
  return tabs.length ? tabs : defaultDateTabs
}

/** From the first moment of a period up to the one after its last, as the reports are asked for. */
export function resolveDateRange({ rangeType, days = 7 }: DateRangeTab) {
  const today = dayjs().startOf('day')
  const starts: Record<string, dayjs.Dayjs | undefined> = {
    yesterday: today.subtract(1, 'day'),
    lastDays: today.subtract(days - 1, 'day'),
    thisYear: today.startOf('year'),
    // The year up to today, not the one before this.
    lastYear: today.subtract(1, 'year'),
  }
  const end = rangeType === 'yesterday' ? today : today.add(1, 'day')
  const written = (time: dayjs.Dayjs) => time.format('YYYY-MM-DD HH:mm:ss')
  return { startTime: written(starts[rangeType] ?? today), endTime: written(end) }
}
