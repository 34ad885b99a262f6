import type { Reporter, TestCase } from 'vitest/node'

/** Lists the tests that only passed when they were retried. Fix those first. */
export default class Retried implements Reporter {
  private readonly names: string[] = []

  onTestCaseResult(test: TestCase): void {
    if (test.diagnostic()?.flaky) this.names.push(`  ${test.module.relativeModuleId} > ${test.fullName}`)
  }
  onTestRunEnd(): void {
    if (this.names.length) console.log(`\nThese tests only passed when they were retried:\n${this.names.join('\n')}`)
  }
}
