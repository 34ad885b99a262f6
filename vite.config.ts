import { readFileSync } from 'node:fs'
import { basename } from 'node:path'
import { fileURLToPath } from 'node:url'
import { parseEnv } from 'node:util'
import { getRequestListener } from '@hono/node-server'
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response'
import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import type { Plugin as PostcssPlugin } from 'postcss'
import components from 'unplugin-vue-components/vite'
import { type Connect, createServer, defineConfig, loadEnv, type Plugin, type ViteDevServer } from 'vite'

const root = fileURLToPath(new URL('.', import.meta.url))
const { version } = JSON.parse(readFileSync(`${root}package.json`, 'utf8'))
const samples = parseEnv(readFileSync(`${root}.env.example`, 'utf8'))

/**
 * Makes the unit rpx available in CSS: 750rpx are the width of the window, of which at most 676px are used. `--rpx` is
 * set in src/router/frame.css.
 */
const rpx: PostcssPlugin = {
  postcssPlugin: 'rpx',
  Declaration(declaration) {
    if (declaration.value.includes('rpx')) {
      declaration.value = declaration.value.replace(/(?<![\w-])(-?\d*\.?\d+)rpx\b/g, 'calc($1 * var(--rpx))')
    }
  },
}

/** Adds an equivalent for CSS that the oldest phones don't support, or replaces it with a longer form. */
const olderStyles: PostcssPlugin = {
  postcssPlugin: 'older-styles',
  Declaration(declaration) {
    const { prop, value } = declaration
    const before = declaration.prev()
    // PostCSS visits the added declarations, too, so each rule checks whether its equivalent is already there.
    const isAfter = (name: string) => before?.type === 'decl' && before.prop === name
    if (prop === 'overflow-wrap' && value === 'anywhere' && !isAfter('word-break')) {
      declaration.cloneBefore({ prop: 'word-break', value: 'break-word' })
    }
    if ((prop === 'appearance' || prop === 'user-select') && !isAfter(`-webkit-${prop}`)) {
      declaration.cloneBefore({ prop: `-webkit-${prop}` })
    }
    // A height of several lines, calculated from the line height in the same rule.
    const lines = /^(\d)lh$/.exec(value)?.[1]
    if (lines && !isAfter(prop)) {
      declaration.parent?.walkDecls('line-height', (line) => {
        declaration.cloneBefore({ value: `calc(${lines} * ${line.value})` })
      })
    }
    // The build itself only splits up values that contain no variable.
    if (prop === 'inset' && value.includes('rpx')) {
      const [top = '', right = top, bottom = top, left = right] = value.split(' ')
      for (const [side, length] of Object.entries({ top, right, bottom, left }))
        declaration.cloneBefore({ prop: side, value: length })
      declaration.remove()
    }
  },
}

/**
 * Runs the sample gateway through Vite and loads it for each request. So it can use the app's own modules, and changes
 * to its files take effect immediately.
 */
const sampleGateway = (vite: ViteDevServer): Connect.NextHandleFunction => {
  const answer = getRequestListener(
    async (request, { outgoing }) => {
      const { gateway } = (await vite.ssrLoadModule('/gateway/app.ts')) as typeof import('./gateway/app.ts')
      try {
        return await gateway.fetch(request)
      } catch {
        outgoing.destroy() // the sample is offline
        return RESPONSE_ALREADY_SENT
      }
    },
    { overrideGlobalObjects: false },
  )
  // Requests are below /app, the service's pictures below /app and /wx, and its static pages below /html. Anything else
  // that the sample needs, such as pictures of goods, is below /sample. When a page is opened with "?sample={…}", the
  // gateway uses that state for its browser.
  return (request, response, next) => {
    const state = new URLSearchParams(request.url?.split('?')[1]).get('sample')
    if (state) response.setHeader('Set-Cookie', `sample=${encodeURIComponent(state)}; Path=/`)
    if (/^\/(app|sample|html|wx)\//.test(request.url ?? '')) void answer(request, response)
    else next()
  }
}
const devGateway: Plugin = {
  name: 'dev-gateway',
  configureServer: (vite) => {
    vite.middlewares.use(sampleGateway(vite))
  },
  configurePreviewServer: async (preview) => {
    const vite = await createServer({
      mode: preview.config.mode, // Uses the settings of the build.
      server: { middlewareMode: true, hmr: false, ws: false, watch: null },
      appType: 'custom',
      cacheDir: 'node_modules/.vite-preview',
      optimizeDeps: { noDiscovery: true }, // This server only runs the gateway.
    })
    preview.middlewares.use(sampleGateway(vite))
    preview.httpServer.on('close', () => void vite.close())
  },
}

/**
 * Imports the UI kit's components (`<van-button>` …) and their styles wherever a template uses them.
 * Unit tests need no styles.
 */
const uiKit = (mode: string) =>
  components({ dirs: [], dts: false, resolvers: [VantResolver({ importStyle: mode !== 'test' })] })

/**
 * Moves the UI kit's icon font out of its style sheet, which has to load before the first paint, to a file of its own.
 */
const iconFont: Plugin = {
  name: 'icon-font',
  generateBundle(_options, bundle) {
    for (const file of Object.values(bundle)) {
      if (file.type !== 'asset' || !file.fileName.endsWith('.css')) continue
      file.source = String(file.source).replace(
        /src:url\(data:font\/woff2[^,]*,([^)]+)\)[^}]*/,
        (_source, font: string) => {
          const id = this.emitFile({ type: 'asset', name: 'icons.woff2', source: Buffer.from(font, 'base64') })
          return `src:url(${basename(this.getFileName(id))})`
        },
      )
      // Otherwise, on a slow connection, Chromium loads the font only after all pictures.
      file.source = file.source.replace('font-display:auto', 'font-display:block')
    }
  },
}

/** Helps people who start or build the project for the first time. */
const firstSteps = ({ VITE_ENVIRONMENT = '', ...settings }: NodeJS.Dict<string>): Plugin => ({
  name: 'first-steps',
  // On a machine without a desktop, `npm start` can't open a browser. That isn't an error,
  // because the address is printed.
  configResolved({ logger }) {
    const { error } = logger
    logger.error = (message, options) => {
      if (!/spawn \S*xdg-open/.test(message)) error(message, options)
    }
  },
  buildStart() {
    if (!['test', 'production', 'preview'].includes(VITE_ENVIRONMENT))
      this.error(`VITE_ENVIRONMENT is "${VITE_ENVIRONMENT}", but it must be test, production or preview.`)
  },
  closeBundle() {
    const { config, logger } = this.environment
    if (config.command !== 'build') return
    const others = VITE_ENVIRONMENT === 'preview' ? /^VITE_(TEST_|PRODUCTION_API)/ : /^VITE_(TEST|PREVIEW)_/
    const unset = Object.keys(samples).filter(
      (name) => samples[name] && settings[name] === samples[name] && !others.test(name),
    )
    if (VITE_ENVIRONMENT !== 'test' && unset.length)
      logger.warn(
        `These settings still have their sample values:\n  ${unset.join('\n  ')}\nSee "Settings" in README.md.`,
      )
    if (settings[`VITE_${VITE_ENVIRONMENT.toUpperCase()}_API_ORIGIN`]) return
    logger.warn(
      'This build has no gateway address, so it sends its requests to the host that it is opened from. See "Settings" in README.md.',
    )
  },
})

/**
 * Returns a name for the folder of a page: "my" for src/pages/my/contacts.ts and src/pages/my/component/…,
 * "my-withdraw" for files in src/pages/my/withdraw.
 */
const folderOf = (file: string): string | undefined =>
  /src[\\/]pages[\\/]([\w-]+(?:[\\/](?!component[\\/])[\w-]+(?=[\\/]))?)/.exec(file)?.[1]?.replace(/[\\/]/, '-')

export default defineConfig(({ mode }) => {
  // Settings that no .env file contains have their sample values. In tests all of them do, because tests must
  // never reach a real gateway.
  const settings = process.env.VITEST ? samples : { ...samples, ...loadEnv(mode, root, 'VITE_') }
  return {
    base: './',
    plugins: [devGateway, firstSteps(settings), vue(), uiKit(mode), iconFont],
    define: Object.fromEntries(
      Object.entries({ ...settings, VITE_APP_VERSION: version }).map(([name, value]) => [
        `import.meta.env.${name}`,
        JSON.stringify(value),
      ]),
    ),
    resolve: { alias: { '@': `${root}src` } },
    server: {
      // Both "localhost" and "127.0.0.1" lead to this server. The sample's web pages use the other name than the app,
      // so that they count as another site.
      host: '127.0.0.1',
      // `npx cap` writes the native shells while the app may be running, which must not reload it.
      watch: { ignored: [`${root}android`, `${root}ios`] },
    },
    css: { postcss: { plugins: [olderStyles, rpx] } },
    optimizeDeps: {
      // Prepares the packages of all pages at the start. Finding one later would reload the page.
      entries: ['index.html', 'src/**/*.vue'],
      // The imports of the UI kit are only known once a page is opened.
      exclude: ['vant'],
    },
    build: {
      // The oldest phones that the app supports. src/base/olderPhones.ts adds the functions that they lack.
      target: ['ios14', 'chrome87'],
      // In WebKit, a file that failed to load once through a preload link never loads again, not even with
      // "重试" or after a reload.
      modulePreload: false,
      // Licences require that their texts are published with the app.
      license: { fileName: 'licenses.md' },
      rolldownOptions: {
        output: {
          codeSplitting: {
            groups: [
              // In a file of its own, this runs before everything else. Otherwise it would run last.
              { name: 'olderPhones', test: /src[\\/]base[\\/]olderPhones/ },
              // Everything that the first page needs. The pattern leaves out index.html itself, so that it
              // has a tag for each file.
              { name: 'start', tags: ['$initial'], test: /\.(ts|js|vue|css)/ },
              // In a browser, the start only needs this package to read the device id.
              { name: 'plugins', test: /@capacitor[\\/]core/ },
              // Later pages load only a few files: their own, and those that the pages of their folder share.
              { name: 'phone', test: /src[\\/]platform[\\/](?!files[\\/]web|deviceIds)/ },
              { name: 'shared', test: /src[\\/](common|components|store|base|router)[\\/]/, minShareCount: 3 },
              { debugName: 'folder', name: folderOf, minShareCount: 2 },
            ],
          },
        },
      },
    },
  }
})
