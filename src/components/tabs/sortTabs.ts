export type SortValue = string | number | null

/**
 * A sort order of a list, with a single value or one for each direction. `up` starts with the lowest, `down` with the
 * highest. If only one of them is given, the order has only that direction.
 */
export type SortTab = { name: string } & (
  | { value: SortValue }
  | {
      up?: SortValue
      down?: SortValue
      /** The direction that the first tap selects, "down" by default. Further taps switch between the two. */
      first?: 'up' | 'down'
    }
)

const valuesOf = (tab: SortTab): SortValue[] => {
  if ('value' in tab) return [tab.value]
  const both = tab.first === 'up' ? [tab.up, tab.down] : [tab.down, tab.up]
  return both.filter((value) => value !== undefined)
}

export const isSortedBy = (tab: SortTab, current: SortValue): boolean => valuesOf(tab).includes(current)

/** Returns the sort value that a tap on the tab selects. */
export function tappedSort(tab: SortTab, current: SortValue): SortValue {
  const all = valuesOf(tab)
  return all[(all.indexOf(current) + 1) % all.length]!
}

/** Returns the direction whose arrow is highlighted. */
export function arrowOf(tab: SortTab, current: SortValue): 'up' | 'down' | '' {
  if ('value' in tab) return ''
  if (current === tab.up) return 'up'
  return current === tab.down ? 'down' : ''
}

/** Returns the direction of a sort order that has only one. */
export function onlyDirectionOf(tab: SortTab): 'up' | 'down' | undefined {
  if ('value' in tab) return undefined
  if (tab.up === undefined) return 'down'
  return tab.down === undefined ? 'up' : undefined
}
