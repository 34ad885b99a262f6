import type { FieldRule } from 'vant'

/** A rule for a form field that must be filled in: `:rules="[required('请输入手机号'), checkedBy(mobileProblem)]"`. */
export const required = (message: string): FieldRule => ({
  required: true,
  message,
  // A text that consists only of blanks counts as empty.
  validator: (value: unknown) => typeof value !== 'string' || value.trim() !== '',
})

/** A rule made from a function that returns the error message for an invalid value, and `undefined` for a valid one. */
export const checkedBy = <Value = string>(problemOf: (value: Value) => string | undefined): FieldRule => ({
  validator: (value: Value) => problemOf(value) ?? true,
})
