import type { CapacitorConfig } from '@capacitor/cli'

/*
 * `npx cap add android` and `npx cap add ios` make the native shells of this, of native/ and of scripts/shells.mjs. Left for a person:
 * - Plugins over a vendor's SDK, and what else no plugin implements: each src/platform/<capability>/plugin.ts is the contract of one.
 * - Whoever adds a screen to a shell reckons with what the view for other people's web pages (src/platform/webview) lets any of them do:
 *   learn where the user is, once the app itself may; and open any screen of the app by an "intent:" link, also one that isn't
 *   exported. So no screen may act on what it is opened with before the user has agreed.
 */
const config: CapacitorConfig = {
  appId: 'app.lizhou',
  appName: '栗舟',
  webDir: 'dist',
  backgroundColor: '#ffffff',
  // The shell would write each call of a plugin into the phone's log, with tokens and all. The web inspector shows the console.
  loggingBehavior: 'none',
  // By this word the service's web pages know the app.
  appendUserAgent: 'lizhou',
  // Android's web view doesn't tell pages how high the system bars are: there the page lies between them.
  // An older web view than the app runs on shows the error page.
  android: { adjustMarginsForEdgeToEdge: 'auto', minWebViewVersion: 87 },
  server: { errorPath: 'cannot-start.html' },
  plugins: {
    // The gateway is another origin: only native requests reach it.
    CapacitorHttp: { enabled: true },
    // The home page closes it; the time is for a start that goes wrong.
    SplashScreen: { launchShowDuration: 5000 },
    // On iOS pages lie under the status bar: src/platform/life/native.ts says so at the start.
    StatusBar: { overlaysWebView: false, style: 'LIGHT', backgroundColor: '#ffffff' },
  },
}

export default config
