/** A word in a list, such as a keyword or a label. `value` identifies it. */
export interface Chip {
  label: string
  value: string
}

export const without = (removed: Chip, chips: readonly Chip[]): Chip[] =>
  chips.filter(({ value }) => value !== removed.value)
