type Functions = Record<string, (...given: never[]) => Promise<unknown>>

/** The functions of a capability whose code is loaded when one of them is first called. */
export const lazily = <Contract extends object>(load: () => Promise<Contract>): Contract =>
  new Proxy({} as Contract, {
    get:
      (_, name) =>
      async (...given: never[]) =>
        ((await load()) as Functions)[String(name)]!(...given),
  })
