import type { Reporter, TestCase } from 'vitest/node'

/** Names each test that passed only when it was tried again: that one is mended first. */
export default class Retried implements Reporter {
  private readonly names: string[] = []

  onTestCaseResult(test: TestCase): void {
    if (test.diagnostic()?.flaky) this.names.push(`  ${test.module.relativeModuleId} > ${test.fullName}`)
  }
  onTestRunEnd(): void {
    if (this.names.length) console.log(`\nNeeded a second try:\n${this.names.join('\n')}`)
  }
}
