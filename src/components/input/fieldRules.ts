import type { FieldRule } from 'vant'

/** Rules of a form's fields: `:rules="[required('请输入手机号'), meets(mobileProblem)]"`. */
export const required = (message: string): FieldRule => ({
  required: true,
  message,
  // Blanks are nothing.
  validator: (value: unknown) => typeof value !== 'string' || value.trim() !== '',
})

/** From a function that says what is wrong with the value, if anything. */
export const meets = <Value = string>(problemOf: (value: Value) => string | undefined): FieldRule => ({
  validator: (value: Value) => problemOf(value) ?? true,
})
