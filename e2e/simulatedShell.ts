import type { BrowserContext } from 'playwright-core'

/** The contents of the simulated phone, and what the app has requested from it. */
export interface SimulatedPhone {
  clipboard: string
  /** The paths of saved pictures and videos. */
  album: string[]
  /** What the app has passed to the share sheet. */
  shared: { text?: string; url?: string; files?: string[] }[]
  /** The permissions that the system has asked the user for. The user grants all of them. */
  asked: string[]
}

declare global {
  interface Window {
    phone: SimulatedPhone
  }
}

type Options = Record<string, string>
type System = 'ios' | 'android'

/**
 * Runs in the page, before the app's own scripts. Plugins that are missing here behave like ones that the
 * shell doesn't implement.
 */
function simulateShell(system: System): void {
  const isAndroid = system === 'android'
  const phone: SimulatedPhone = { clipboard: '', album: [], shared: [], asked: [] }
  const files = new Map<string, Blob>()
  const shown = new Map<string, string>()

  const put = (path: string, file: Blob): string => {
    files.set(path, file)
    shown.set(path, URL.createObjectURL(file))
    return path
  }
  const fileAt = (path: string): Blob => {
    const file = files.get(path)
    if (!file) throw new Error(`File does not exist: ${path}`)
    return file
  }
  const pathOf = ({ path = '', directory }: Options): string =>
    directory ? `file:///phone/${directory}/${path}` : path
  const base64 = async (file: Blob): Promise<string> => {
    const bytes = new Uint8Array(await file.arrayBuffer())
    return btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''))
  }
  /** Converts the sample's pictures, which are SVG, because photo albums don't accept that. */
  const asPixels = async (file: Blob): Promise<Blob> => {
    if (!file.type.includes('svg')) return file
    const picture = new Image()
    picture.src = URL.createObjectURL(file)
    await picture.decode()
    const canvas = document.createElement('canvas')
    canvas.width = picture.naturalWidth
    canvas.height = picture.naturalHeight
    canvas.getContext('2d')!.drawImage(picture, 0, 0)
    return new Promise((done) => canvas.toBlob((drawn) => done(drawn!)))
  }
  const stateOf = (permission: string) => (phone.asked.includes(permission) ? 'granted' : 'prompt')
  const permissions = () => ({
    photos: isAndroid ? 'granted' : stateOf('photos'),
    camera: stateOf('camera'),
    coarseLocation: stateOf('location'),
  })
  const ask = (options: object) => {
    phone.asked.push(...(options as { permissions: string[] }).permissions)
    return permissions()
  }
  const save = ({ path = '' }: Options) => {
    fileAt(path)
    phone.album.push(path)
    return { identifier: path }
  }

  const plugins: Record<string, Record<string, (options: Options) => unknown>> = {
    App: {
      getInfo: () => ({ name: '栗舟', id: 'app.lizhou', version: '3.0.2', build: '41' }),
      getLaunchUrl: () => ({}),
      getState: () => ({ isActive: true }),
    },
    ...(isAndroid && {
      AndroidApp: { isInstalled: () => ({ value: true }), checkPermissions: permissions, requestPermissions: ask },
    }),
    AppLauncher: { canOpenUrl: () => ({ value: true }), openUrl: () => ({ completed: true }) },
    Camera: {
      checkPermissions: permissions,
      requestPermissions: ask,
      getPhoto: async () => ({
        path: put('file:///phone/picked.png', await (await fetch('static/images/nodata/no-position.png')).blob()),
      }),
    },
    CapacitorHttp: {
      async request({ url = '', method, headers, data }) {
        const answer = await fetch(url, { method, headers: Object(headers), body: data, redirect: 'error' })
        const isJson = answer.headers.get('content-type')?.includes('json')
        return { status: answer.status, headers: {}, url, data: isJson ? await answer.json() : await answer.text() }
      },
    },
    Clipboard: {
      write({ string = '' }) {
        phone.clipboard = string
      },
      read() {
        if (!phone.clipboard) throw new Error('There is no data on the clipboard')
        return { value: phone.clipboard, type: 'text/plain' }
      },
    },
    Device: {
      getInfo: () =>
        isAndroid
          ? { platform: system, operatingSystem: system, osVersion: '14', manufacturer: 'HONOR', model: 'ANN-AN00' }
          : {
              platform: system,
              operatingSystem: system,
              osVersion: '17.5',
              manufacturer: 'Apple',
              model: 'iPhone14,5',
            },
      getId: () => ({ identifier: 'simulated-phone' }),
    },
    FileTransfer: {
      async downloadFile({ url = '', path = '' }) {
        const answer = await fetch(url)
        if (!answer.ok) throw Object.assign(new Error('HTTP'), { data: { httpStatus: answer.status } })
        return { path: put(path, await asPixels(await answer.blob())) }
      },
    },
    Filesystem: {
      getUri: (options) => ({ uri: pathOf(options) }),
      readFile: async (options) => ({ data: await base64(fileAt(pathOf(options))) }),
      writeFile: async (options) => ({
        uri: put(pathOf(options), await (await fetch(`data:;base64,${options.data}`)).blob()),
      }),
      stat: (options) => ({ size: fileAt(pathOf(options)).size }),
      readdir: () => ({ files: [] }),
      mkdir() {},
      rename({ from = '', to = '' }) {
        put(to, fileAt(from))
        files.delete(from)
      },
    },
    ...(!isAndroid && {
      Geolocation: {
        requestPermissions: permissions,
        getCurrentPosition: () => ({ coords: { latitude: 23.1, longitude: 113.3 } }),
      },
    }),
    Media: {
      getAlbumsPath: () => ({ path: '/storage/emulated/0/Android/media/app.lizhou' }),
      savePhoto: save,
      saveVideo: save,
    },
    Network: { getStatus: () => ({ connected: true, connectionType: 'wifi' }) },
    ...(!isAndroid && {
      Pasteboard: { getChangeCount: () => ({ count: 1 }), hasText: () => ({ value: phone.clipboard !== '' }) },
    }),
    Preferences: {
      keys: () => ({ keys: Object.keys(localStorage) }),
      get: ({ key = '' }) => ({ value: localStorage.getItem(key) }),
      set: ({ key = '', value = '' }) => localStorage.setItem(key, value),
      remove: ({ key = '' }) => localStorage.removeItem(key),
    },
    SecureStorage: {
      setDefaultKeychainAccess() {},
      internalGetItem: ({ prefixedKey = '' }) => ({ data: sessionStorage.getItem(prefixedKey) }),
      internalSetItem: ({ prefixedKey = '', data = '' }) => sessionStorage.setItem(prefixedKey, data),
      internalRemoveItem({ prefixedKey = '' }) {
        sessionStorage.removeItem(prefixedKey)
        return { success: true }
      },
    },
    Share: {
      share(content) {
        phone.shared.push(content)
        return { activityType: 'simulated' }
      },
    },
    SplashScreen: { hide() {} },
  }

  const listening = ['addListener', 'removeListener', 'removeAllListeners']
  Object.assign(window, {
    phone,
    Capacitor: {
      isNativePlatform: () => true,
      getPlatform: () => system,
      isPluginAvailable: (name: string) => name in plugins,
      PluginHeaders: Object.entries(plugins).map(([name, functions]) => ({
        name,
        methods: [...Object.keys(functions), ...listening].map((method) => ({
          name: method,
          rtype: method === 'addListener' ? 'callback' : 'promise',
        })),
      })),
      nativePromise: async (plugin: string, method: string, options: Options = {}) =>
        plugins[plugin]?.[method]?.(options),
      nativeCallback: async () => 'listener',
      convertFileSrc: (path: string) => shown.get(path) ?? path,
    },
  })
  const bridge = { postMessage() {} }
  // Capacitor detects the system by these objects.
  if (isAndroid) Object.assign(window, { androidBridge: bridge })
  else Object.defineProperty(window, 'webkit', { configurable: true, value: { messageHandlers: { bridge } } })
}

/**
 * Simulates a phone's native shell, so that the app runs its native code (src/platform/…/native.ts). The Android phone
 * is like those sold in China, without Google's services. `openApp({ prepare: simulatePhone('ios') })`
 */
export const simulatePhone = (system: System) => async (context: BrowserContext) => {
  await context.grantPermissions(['geolocation'])
  await context.setGeolocation({ latitude: 23.1, longitude: 113.3 })
  await context.addInitScript<System>(simulateShell, system)
}
