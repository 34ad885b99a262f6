import { defineConfig, mergeConfig } from 'vitest/config'
import base from './vite.config.ts'

export default defineConfig((env) =>
  mergeConfig(
    base(env),
    defineConfig({
      test: {
        reporters: ['default', './test/summary.ts'],
        // On a busy machine a step may take too long. Real errors fail every time.
        retry: process.env.CI ? 1 : 0,
        projects: [
          {
            extends: true,
            test: {
              name: 'unit',
              environment: './test/browser.ts',
              include: ['src/**/*.test.ts', 'gateway/**/*.test.ts'],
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
