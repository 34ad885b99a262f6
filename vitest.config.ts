import { defineConfig, mergeConfig } from 'vitest/config'
import { testsOfRules } from './test/rules.ts'
import base from './vite.config.ts'

const rules = testsOfRules()

export default defineConfig((env) =>
  mergeConfig(
    base(env),
    defineConfig({
      test: {
        // On a busy machine a step can come too late; what is really broken fails each time. `npm test` names who needed it.
        retry: process.env.CI ? 1 : 0,
        // What the app still does when its test has ended finds no browser any more. During a test there always is one.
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
              include: rules,
            },
          },
          {
            extends: true,
            test: {
              name: 'unit',
              environment: 'happy-dom',
              include: ['src/**/*.test.ts', 'gateway/**/*.test.ts'],
              exclude: rules,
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
              // After the unit tests: servers and browsers beside them would slow them down.
              sequence: { groupOrder: 1 },
            },
          },
        ],
      },
    }),
  ),
)
