import type { Reporter, TestCase, TestModule } from 'vitest/node'

/**
 * Lists the tests that only passed when they were retried: fix those first. Then prints a line such as
 * "1203 passed, 0 failed".
 */
export default class Summary implements Reporter {
  private readonly retried: string[] = []

  onTestCaseResult(test: TestCase): void {
    if (test.diagnostic()?.flaky) this.retried.push(`  ${test.module.relativeModuleId} > ${test.fullName}`)
  }

  onTestRunEnd(modules: readonly TestModule[]): void {
    const count = (state: 'passed' | 'failed') =>
      modules.flatMap((module) => [...module.children.allTests(state)]).length
    const passed = count('passed')
    const failed = count('failed')
    if (this.retried.length)
      console.log(`\nThese tests only passed when they were retried:\n${this.retried.join('\n')}`)
    console.log(`\n${passed} passed, ${failed} failed`)
    // Otherwise, a run whose filter matches no test would count as a success.
    if (passed + failed === 0) process.exitCode = 1
  }
}
