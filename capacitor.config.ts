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
  // There is no "errorPath": with one, Capacitor shuts out older web views by their version, which makers may count in their own way. It
  // knows of Huawei's alone. index.html looks at what they can do.
  plugins: {
    // CapacitorHttp isn't "enabled": the app calls it by itself. On Android it would also take the requests of the captcha's frame, and
    // answer none of them.
    // The home page closes it; the time is for a start that goes wrong.
    SplashScreen: { launchShowDuration: 5000 },
    // On iOS pages lie under the status bar: scripts/shells.mjs says so.
    StatusBar: { overlaysWebView: false, style: 'LIGHT', backgroundColor: '#ffffff' },
  },
}

export default config
