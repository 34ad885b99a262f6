/** A word in a list of words; `value` tells them apart. */
export interface Chip {
  label: string
  value: string
}
