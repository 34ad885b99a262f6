import { describe } from 'vitest'
import { useApp } from './app'
import { testEveryPage } from './everyPage'

useApp()

describe('as usual', () => testEveryPage(() => ({})))
describe('with null in place of each list, and of what the app knows already', () =>
  testEveryPage(() => ({ sample: { nullLists: true, briefDetails: true } })))
describe('offline', () => testEveryPage(() => ({ sample: { offline: true }, standIns: { network: 'none' } })))
