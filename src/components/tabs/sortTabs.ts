export type SortValue = string | number | null

/** An order in which a list can be read. "up" begins with the lowest; where only one way is given, there is only that. */
export type SortTab = { name: string } & (
  | { value: SortValue }
  | {
      up?: SortValue
      down?: SortValue
      /** Which way the first tap gives; further taps take turns. */
      first?: 'up' | 'down'
    }
)

const ways = (tab: SortTab): SortValue[] => {
  if ('value' in tab) return [tab.value]
  const both = tab.first === 'up' ? [tab.up, tab.down] : [tab.down, tab.up]
  return both.filter((value) => value !== undefined)
}

export const isSortedBy = (tab: SortTab, current: SortValue): boolean => ways(tab).includes(current)

/** What a tap asks for. */
export function tappedSort(tab: SortTab, current: SortValue): SortValue {
  const all = ways(tab)
  return all[(all.indexOf(current) + 1) % all.length]!
}

/** The arrow that is lit. */
export const arrowOf = (tab: SortTab, current: SortValue): 'up' | 'down' | '' =>
  'value' in tab ? '' : current === tab.up ? 'up' : current === tab.down ? 'down' : ''
