/** Whether the value is an object with fields, not a list or null. For settings that operators write by hand. */
export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)
