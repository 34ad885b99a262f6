import { retry } from '@/base/retry'

type Functions = Record<string, (...args: never[]) => Promise<unknown>>

/** Returns the functions of a module that is only loaded when one of them is first called. */
export const lazily = <Contract extends object>(load: () => Promise<Contract>): Contract =>
  new Proxy({} as Contract, {
    get:
      (_, name) =>
      async (...args: never[]) => {
        const functions = (await retry(load, 3)) as Functions
        return functions[String(name)]!(...args)
      },
  })
