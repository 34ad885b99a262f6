import { builtinEnvironments, type Environment } from 'vitest/runtime'

const happyDom = builtinEnvironments['happy-dom']

/**
 * The environment of the unit tests. Unlike Vitest's own, it remains after the last test, when timers
 * of the app may still run.
 */
export default {
  ...happyDom,
  async setup(global, options) {
    await happyDom.setup(global, options)
    return { teardown() {} }
  },
} satisfies Environment
