/** A word in a list of words; `value` tells them apart. */
export interface Chip {
  label: string
  value: string
}

export const without = (gone: Chip, chips: readonly Chip[]): Chip[] => chips.filter(({ value }) => value !== gone.value)
