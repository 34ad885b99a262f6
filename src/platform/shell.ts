interface NativeShell {
  isNativePlatform(): boolean
  getPlatform(): 'ios' | 'android' | 'web'
  isPluginAvailable(name: string): boolean
  convertFileSrc(path: string): string
}

/** The native shell puts this object into the page before the app's first script; in a browser it is missing. */
const shell = (): NativeShell | undefined => (globalThis as { Capacitor?: NativeShell }).Capacitor

/** Whether the app runs inside its native shell, and not in a browser. */
export const inShell = (): boolean => shell()?.isNativePlatform() ?? false

export const shellSystem = (): 'ios' | 'android' => (shell()?.getPlatform() === 'ios' ? 'ios' : 'android')

/** Whether the shell implements one of the plugins. */
export const shellHas = (plugin: string): boolean => inShell() && (shell()?.isPluginAvailable(plugin) ?? false)

/** The address under which the page can show a file of the phone. */
export const shownFile = (path: string): string => shell()?.convertFileSrc(path) ?? path
