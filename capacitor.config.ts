import type { CapacitorConfig } from '@capacitor/cli'

/*
 * The native shells, made by `npx cap add android` and `npx cap add ios`. Each also has to
 * - register the URL schemes "rozederuv" and "raveravevirav", in every build: payment pages return through the second;
 * - let only the app's own page call the plugins: on iOS Capacitor's message handler also hears the frames in which the app
 *   shows other people's web pages, unless it is told to ignore what doesn't come from the main frame;
 * - declare the apps and schemes that the app asks for or opens (Android: queries, iOS: LSApplicationQueriesSchemes);
 * - say in iOS's Info.plist why the app asks for photos (NSPhotoLibraryUsageDescription to read them,
 *   NSPhotoLibraryAddUsageDescription to save them), the camera (NSCameraUsageDescription), the microphone, for web pages that
 *   check who somebody is (NSMicrophoneUsageDescription), the place (NSLocationWhenInUseUsageDescription) and the advertising id
 *   (NSUserTrackingUsageDescription): iOS ends an app that asks without a reason; on Android declare CAMERA, RECORD_AUDIO and
 *   MODIFY_AUDIO_SETTINGS;
 * - let web views load plain http, which some shops' links still use (Android: usesCleartextTraffic, iOS:
 *   NSAllowsArbitraryLoadsInWebContent);
 * - reckon with what the view for other people's web pages (src/platform/webview) lets any of them do: learn where the user is, once
 *   the app itself may; and open any screen of the app by an "intent:" link, also one that isn't exported. So no screen may act on
 *   what it is opened with before the user has agreed;
 * - implement the plugins of our own: each src/platform/<capability>/plugin.ts is the contract of one.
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
