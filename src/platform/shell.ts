interface NativeShell {
  isNativePlatform(): boolean
  getPlatform(): 'ios' | 'android' | 'web'
  isPluginAvailable(name: string): boolean
  convertFileSrc(path: string): string
}

/** The native shell adds this object to the page before the app's first script runs. It is undefined in a browser. */
const shell = (): NativeShell | undefined => (globalThis as { Capacitor?: NativeShell }).Capacitor

/** Whether the app runs in its native shell on a phone, and not in a browser. */
export const inShell = (): boolean => shell()?.isNativePlatform() ?? false

export const shellSystem = (): 'ios' | 'android' => (shell()?.getPlatform() === 'ios' ? 'ios' : 'android')

/** Whether the shell implements one of the plugins. */
export const shellHas = (plugin: string): boolean => inShell() && (shell()?.isPluginAvailable(plugin) ?? false)

/** Returns the URL under which a page can show a file on the phone. */
export const shownFile = (path: string): string => shell()?.convertFileSrc(path) ?? path
