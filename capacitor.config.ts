import type { CapacitorConfig } from '@capacitor/cli'

/*
 * `npx cap add android` and `npx cap add ios` create the native shells from this file, native/ and scripts/shells.mjs.
 * Some things are left to you:
 * - Write the plugins that need a vendor's SDK or don't exist yet. Each
 *   src/platform/<capability>/plugin.ts describes one.
 * - If you add a screen to a shell, keep in mind what every web page in the view for external pages
 *   (src/platform/webview) can do. It can get the user's location once the app itself may, and it can open any screen
 *   of the app with an "intent:" link, even one that isn't exported. So no screen may act on the data that it is opened
 *   with before the user has agreed.
 */
const config: CapacitorConfig = {
  appId: 'app.lizhou',
  appName: '栗舟',
  webDir: 'dist',
  backgroundColor: '#ffffff',
  // Otherwise the shell would write every plugin call to the phone's log, including tokens. The web inspector
  // still shows the console.
  loggingBehavior: 'none',
  // The service's web pages recognise the app by this word.
  appendUserAgent: 'lizhou',
  // There is no "errorPath". With one, Capacitor would block older web views by their version number, but manufacturers
  // may count in their own way, and Capacitor only knows Huawei's. Instead, index.html checks what they support.
  plugins: {
    // CapacitorHttp isn't "enabled", because the app calls it directly. On Android, enabling it would also redirect the
    // requests of the captcha's frame, which would never get a response.
    // The home page closes the splash screen. This time limit only matters if the start goes wrong.
    SplashScreen: { launchShowDuration: 5000 },
    // On iOS, pages extend behind the status bar: scripts/shells.mjs changes this value.
    StatusBar: { overlaysWebView: false, style: 'LIGHT', backgroundColor: '#ffffff' },
  },
}

export default config
