import { readFileSync } from 'node:fs'
import { basename } from 'node:path'
import { fileURLToPath } from 'node:url'
import { parseEnv } from 'node:util'
import { getRequestListener } from '@hono/node-server'
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response'
import vue from '@vitejs/plugin-vue'
import type { Plugin as PostcssPlugin } from 'postcss'
import { type Connect, createServer, defineConfig, loadEnv, type Plugin, type ViteDevServer } from 'vite'

const root = fileURLToPath(new URL('.', import.meta.url))
const samples = parseEnv(readFileSync(`${root}.env.example`, 'utf8'))

/** 750rpx are the window's width, of which at most 676px are used: --rpx is set in src/router/frame.css. */
const rpx: PostcssPlugin = {
  postcssPlugin: 'rpx',
  Declaration(declaration) {
    if (declaration.value.includes('rpx')) {
      declaration.value = declaration.value.replace(/(?<![\w-])(-?\d*\.?\d+)rpx\b/g, 'calc($1 * var(--rpx))')
    }
  },
}

/** What the oldest phones don't know is written in two ways, or in the longer one. */
const olderStyles: PostcssPlugin = {
  postcssPlugin: 'older-styles',
  Declaration(declaration) {
    const { prop, value } = declaration
    const before = declaration.prev()
    // What is added here is looked at once more.
    const isAfter = (name: string) => before?.type === 'decl' && before.prop === name
    if (prop === 'overflow-wrap' && value === 'anywhere' && !isAfter('word-break')) {
      declaration.cloneBefore({ prop: 'word-break', value: 'break-word' })
    }
    if ((prop === 'appearance' || prop === 'user-select') && !isAfter(`-webkit-${prop}`)) {
      declaration.cloneBefore({ prop: `-webkit-${prop}` })
    }
    // So many lines, as high as the same rule makes them.
    const lines = /^(\d)lh$/.exec(value)?.[1]
    if (lines && !isAfter(prop)) {
      declaration.parent?.walkDecls('line-height', (line) => {
        declaration.cloneBefore({ value: `calc(${lines} * ${line.value})` })
      })
    }
    // The build itself takes only such apart as hold no variable.
    if (prop === 'inset' && value.includes('rpx')) {
      const [top = '', right = top, bottom = top, left = right] = value.split(' ')
      for (const [side, length] of Object.entries({ top, right, bottom, left })) declaration.cloneBefore({ prop: side, value: length })
      declaration.remove()
    }
  },
}

/** The sample gateway, read through Vite on each request: it may use the app's own modules, and a saved file counts at once. */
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
  // /app: requests and the service's pictures; /sample: what else the sample needs (drawn goods pictures, web pages to look at)
  // A page opened with "?sample={…}" puts the gateway into that state for its browser.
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
      mode: preview.config.mode, // With the settings of the build.
      server: { middlewareMode: true, hmr: false, ws: false, watch: null },
      appType: 'custom',
      cacheDir: 'node_modules/.vite-preview',
      optimizeDeps: { noDiscovery: true }, // It serves no page.
    })
    preview.middlewares.use(sampleGateway(vite))
    preview.httpServer.on('close', () => void vite.close())
  },
}

/** The UI kit has its icon font in its style sheet, which the first paint waits for. Here the font gets a file of its own. */
const iconFont: Plugin = {
  name: 'icon-font',
  generateBundle(_options, bundle) {
    for (const file of Object.values(bundle)) {
      if (file.type !== 'asset' || !file.fileName.endsWith('.css')) continue
      file.source = String(file.source).replace(/src:url\(data:font\/woff2[^,]*,([^)]+)\)[^}]*/, (_source, font: string) => {
        const id = this.emitFile({ type: 'asset', name: 'icons.woff2', source: Buffer.from(font, 'base64') })
        return `src:url(${basename(this.getFileName(id))})`
      })
      // Else Chromium lets it wait for every picture of a slow connection.
      file.source = file.source.replace('font-display:auto', 'font-display:block')
    }
  },
}

/** What whoever starts or builds the project for the first time would stumble over. */
const firstSteps = ({ VITE_ENVIRONMENT = '', ...settings }: NodeJS.Dict<string>): Plugin => ({
  name: 'first-steps',
  // "npm start" on a machine without a desktop: the address is printed, and no browser to open is no error.
  configResolved({ logger }) {
    const { error } = logger
    logger.error = (message, options) => {
      if (!/spawn \S*xdg-open/.test(message)) error(message, options)
    }
  },
  buildStart() {
    if (!['test', 'production', 'preview'].includes(VITE_ENVIRONMENT))
      this.error(`VITE_ENVIRONMENT is "${VITE_ENVIRONMENT}": it names test, production or preview.`)
  },
  closeBundle() {
    const { config, logger } = this.environment
    if (config.command !== 'build') return
    const others = VITE_ENVIRONMENT === 'preview' ? /^VITE_(TEST_|PRODUCTION_API)/ : /^VITE_(TEST|PREVIEW)_/
    const unset = Object.keys(samples).filter((name) => samples[name] && settings[name] === samples[name] && !others.test(name))
    if (VITE_ENVIRONMENT !== 'test' && unset.length)
      logger.warn(`These settings still have their sample values:\n  ${unset.join('\n  ')}\nSee "Settings" in README.md.`)
    if (settings[`VITE_${VITE_ENVIRONMENT.toUpperCase()}_API_ORIGIN`]) return
    logger.warn('This build has no gateway of its own: it asks the host that it is opened from. See "Settings" in README.md.')
  },
})

/** "my" for src/pages/my/contacts.ts and src/pages/my/component/…, "my-withdraw" for what lies in src/pages/my/withdraw. */
const folderOf = (file: string): string | undefined =>
  /src[\\/]pages[\\/]([\w-]+(?:[\\/](?!component[\\/])[\w-]+(?=[\\/]))?)/.exec(file)?.[1]?.replace(/[\\/]/, '-')

export default defineConfig(({ mode }) => {
  // Settings that no .env file gives have their sample values. Tests have all of them: they must never reach a real gateway.
  const settings = process.env.VITEST ? samples : { ...samples, ...loadEnv(mode, root, 'VITE_') }
  return {
    base: './',
    plugins: [devGateway, firstSteps(settings), vue(), iconFont],
    define: Object.fromEntries(Object.entries(settings).map(([name, value]) => [`import.meta.env.${name}`, JSON.stringify(value)])),
    resolve: { alias: { '@': `${root}src` } },
    // Web pages of the sample come under the machine's other name, as another site's: both "localhost" and "127.0.0.1" lead here.
    server: { host: '127.0.0.1' },
    css: { postcss: { plugins: [olderStyles, rpx] } },
    // All pages' packages are prepared at the start: one found later would reload the page.
    optimizeDeps: { entries: ['index.html', 'src/**/*.vue'] },
    build: {
      // The oldest phones that the app runs on. What they lack beside syntax is in src/base/olderPhones.ts.
      target: ['ios14', 'chrome87'],
      // In WebKit a file that failed to load once through a preload link stays failed, "重试" and reloading included.
      modulePreload: false,
      rolldownOptions: {
        output: {
          codeSplitting: {
            groups: [
              // A file of its own runs before all others; without one it would run last.
              { name: 'olderPhones', test: /src[\\/]base[\\/]olderPhones/ },
              // All that the first page needs. The test leaves out index.html, which then names each file.
              { name: 'start', tags: ['$initial'], test: /\.(ts|js|vue|css)/ },
              // The start asks for the device id, which needs this alone.
              { name: 'plugins', test: /@capacitor[\\/]core/ },
              // Later pages bring a few files: their own, and what the pages of their folder share.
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
