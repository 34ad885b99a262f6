import { defineConfig, mergeConfig } from 'vitest/config'
import { testsForPlainNode } from './test/plainNodeTests.ts'
import base from './vite.config.ts'

const plainNodeTests = testsForPlainNode()

export default defineConfig((env) =>
  mergeConfig(
    base(env),
    defineConfig({
      test: {
        // On a busy machine a step may take too long. Real errors fail every time. `npm test` lists the tests that needed the retry.
        retry: process.env.CI ? 1 : 0,
        // Ignores errors from code that is still running after its test has ended, when there is no browser environment any more. During a
        // unit test there always is one.
        onUnhandledError: ({ name, message }) =>
          !(
            name === 'ReferenceError' &&
            /^(window|document|localStorage|sessionStorage|navigator|location|\w*Element) is not defined$/.test(message)
          ),
        projects: [
          {
            extends: true,
            test: {
              name: 'rules',
              environment: 'node',
              include: plainNodeTests,
            },
          },
          {
            extends: true,
            test: {
              name: 'unit',
              environment: 'happy-dom',
              include: ['src/**/*.test.ts', 'gateway/**/*.test.ts'],
              exclude: plainNodeTests,
              setupFiles: ['test/setup.ts'],
              testTimeout: 40_000,
              hookTimeout: 40_000,
            },
          },
          {
            extends: true,
            test: {
              name: 'e2e',
              environment: 'node',
              include: ['e2e/**/*.test.ts'],
              globalSetup: ['e2e/server.ts'],
              testTimeout: 120_000,
              hookTimeout: 120_000,
              expect: { poll: { timeout: 30_000 } },
              // Runs after the unit tests, because its servers and browsers would slow them down.
              sequence: { groupOrder: 1 },
            },
          },
        ],
      },
    }),
  ),
)
