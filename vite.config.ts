import { readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { parseEnv } from 'node:util'
import { getRequestListener } from '@hono/node-server'
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response'
import vue from '@vitejs/plugin-vue'
import type { Plugin as PostcssPlugin } from 'postcss'
import { type Connect, createServer, defineConfig, loadEnv, type Plugin, type ViteDevServer } from 'vite'

const root = fileURLToPath(new URL('.', import.meta.url))

/** 750rpx are the window's width, of which at most 676px are used: --rpx is set in src/router/frame.css. */
const rpx: PostcssPlugin = {
  postcssPlugin: 'rpx',
  Declaration(declaration) {
    if (declaration.value.includes('rpx')) {
      declaration.value = declaration.value.replace(/(?<![\w-])(-?\d*\.?\d+)rpx\b/g, 'calc($1 * var(--rpx))')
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
      server: { middlewareMode: true, hmr: false, ws: false },
      appType: 'custom',
      cacheDir: 'node_modules/.vite-preview',
    })
    preview.middlewares.use(sampleGateway(vite))
  },
}

export default defineConfig(({ mode }) => {
  // Settings that no .env file gives have their sample values. Tests have all of them: they must never reach a real gateway.
  const samples = parseEnv(readFileSync(`${root}.env.example`, 'utf8'))
  Object.assign(process.env, samples, process.env.VITEST ? {} : loadEnv(mode, root, 'VITE_'))
  return {
    base: './',
    plugins: [devGateway, vue()],
    resolve: { alias: { '@': `${root}src` } },
    css: { postcss: { plugins: [rpx] } },
    // All pages' packages are prepared at the start: one found later would reload the page.
    optimizeDeps: { entries: ['index.html', 'src/**/*.vue'] },
    build: {
      rolldownOptions: {
        output: {
          codeSplitting: {
            groups: [{ name: 'vendor', test: /node_modules[\\/](vue|@vue|pinia)[\\/]/ }],
          },
        },
      },
    },
  }
})
