const subjects = import.meta.glob<Record<string, unknown>>(['./*.ts', '!./index.ts'], {
  eager: true,
  import: 'default',
})

/** The remote parameters by key. Each subject has its own file. Objects are sent as JSON text. */
export const parameters: Record<string, unknown> = Object.assign({}, ...Object.values(subjects))
