import { insist } from '@/base/insist'

type Functions = Record<string, (...given: never[]) => Promise<unknown>>

/** The functions of a capability whose code is loaded when one of them is first called. */
export const lazily = <Contract extends object>(load: () => Promise<Contract>): Contract =>
  new Proxy({} as Contract, {
    get:
      (_, name) =>
      async (...given: never[]) =>
        ((await insist(load, 3)) as Functions)[String(name)]!(...given),
  })
