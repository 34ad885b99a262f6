import { describe } from 'vitest'
import { useApp } from './app'
import { testEveryPage } from './everyPage'

useApp()

describe('with normal responses', () => testEveryPage(() => ({})))
describe('with null instead of lists and of details that the app already knows', () =>
  testEveryPage(() => ({ sample: { nullLists: true, briefDetails: true } })))
describe('offline', () => testEveryPage(() => ({ sample: { offline: true }, standIns: { network: 'none' } })))
