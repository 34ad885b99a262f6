// Sets in a native shell what the plugin in native/ can't, and puts the files of native/shells/ into it. `cap add` and `cap sync` run it.
import { cpSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import plist from 'plist'

const { version } = JSON.parse(readFileSync('package.json', 'utf8'))
/** 30002 for 3.0.2: by this number the systems tell the newer package. */
const build = version.split('.').reduce((number, part) => number * 100 + Number(part), 0)

/**
 * Each edit: what it is for, the place in the template, and what stands there then. A place that is only looked around, `(?=…)`, keeps
 * what it has. An edit without the last only needs the place to be there: our own files rely on it.
 */
function edit(file, edits) {
  let text = readFileSync(file, 'utf8')
  for (const [what, place, wanted = place] of edits) {
    if (text.includes(wanted)) continue
    if (text.search(place) < 0) throw new Error(`${file} has no place for ${what} where scripts/shells.mjs looks for it`)
    text = text.replace(place, wanted)
  }
  writeFileSync(file, text)
}

/** The template's own icons and launch pictures go: they would stand beside ours, in other sizes. */
function putFiles(shell, pictures, isTemplates) {
  for (const file of readdirSync(pictures, { recursive: true })) if (isTemplates.test(file)) rmSync(`${pictures}/${file}`)
  cpSync(`native/shells/${shell}`, shell, { recursive: true })
}

function setAndroid() {
  const main = 'android/app/src/main'
  const restoreReceiver = 'com.capacitorjs.plugins.localnotifications.LocalNotificationRestoreReceiver'
  edit('android/app/build.gradle', [
    ['the version', /versionName ".*"/, `versionName "${version}"`],
    ['the build number', /versionCode \d+/, `versionCode ${build}`],
  ])
  edit(`${main}/AndroidManifest.xml`, [
    // What is stored is encrypted with keys that never leave the phone.
    ['the backup', /android:allowBackup="true"/, 'android:allowBackup="false"'],
    ['the round icon', /android:roundIcon="@mipmap\/ic_launcher_round"/, 'android:roundIcon="@mipmap/ic_launcher"'],
    ['the launch theme', '"@style/AppTheme.NoActionBarLaunch"'],
    // The plugin for notifications only tells whether the user allows any: nothing starts with the phone. A push service may need it.
    ['what is taken out', />(?=\s*<application)/, ' xmlns:tools="http://schemas.android.com/tools">'],
    ['the receiver', /(?= {4}<\/application>)/, `        <receiver android:name="${restoreReceiver}" tools:node="remove" />\n`],
    [
      'a permission',
      /(?=<\/manifest>)/,
      '    <uses-permission android:name="android.permission.RECEIVE_BOOT_COMPLETED" tools:node="remove" />\n',
    ],
    ['a permission', /(?=<\/manifest>)/, '    <uses-permission android:name="android.permission.WAKE_LOCK" tools:node="remove" />\n'],
  ])
  edit(`${main}/res/xml/file_paths.xml`, [['the shared files', /(?=<\/paths>)/, '    <files-path name="files" path="." />\n']])
  putFiles('android', `${main}/res`, /(ic_launcher|splash)\w*\.(png|xml)$/)
}

/** Xcode leaves out a file that its project doesn't name in all four places. */
function namePrivacyManifest(project) {
  const file = '4C495A484F55000000000001 /* PrivacyInfo.xcprivacy */'
  const resource = '4C495A484F55000000000002 /* PrivacyInfo.xcprivacy in Resources */'
  const reference = '{isa = PBXFileReference; lastKnownFileType = text.xml; path = PrivacyInfo.xcprivacy; sourceTree = "<group>"; }'
  edit(project, [
    ['the privacy manifest', /(?=\/\* End PBXBuildFile)/, `\t\t${resource} = {isa = PBXBuildFile; fileRef = ${file}; };\n`],
    ['its reference', /(?=\/\* End PBXFileReference)/, `\t\t${file} = ${reference};\n`],
    ['its folder', /(?<=\/\* Info\.plist \*\/,\n)/, `\t\t\t\t${file},\n`],
    ['its copy in the app', /(?<=\/\* config\.xml in Resources \*\/,\n)/, `\t\t\t\t${resource},\n`],
  ])
}

function setIos() {
  const app = 'ios/App/App'
  const project = 'ios/App/App.xcodeproj/project.pbxproj'
  edit(project, [
    ['the version', /MARKETING_VERSION = .*;/g, `MARKETING_VERSION = ${version};`],
    ['the build number', /CURRENT_PROJECT_VERSION = .*;/g, `CURRENT_PROJECT_VERSION = ${build};`],
    ['the icon', 'APPICON_NAME = AppIcon;'],
  ])
  // Xcode puts these lines in its own order and form.
  if (!readFileSync(project, 'utf8').includes('PrivacyInfo.xcprivacy')) namePrivacyManifest(project)
  // Only there pages know how high the status bar is. Said at the start alone, it would hold until the user picks a picture.
  edit(`${app}/capacitor.config.json`, [['the status bar', /"overlaysWebView": false/, '"overlaysWebView": true']])
  edit(`${app}/Base.lproj/LaunchScreen.storyboard`, [['the launch picture', 'image="Splash"']])
  const info = [`${app}/Info.plist`, 'native/Info.plist'].map((file) => plist.parse(readFileSync(file, 'utf8')))
  writeFileSync(`${app}/Info.plist`, plist.build(Object.assign({}, ...info)))
  putFiles('ios', `${app}/Assets.xcassets`, /\.png$/)
}

// `cap sync` also names the web.
const shells = { android: setAndroid, ios: setIos }
shells[process.env.CAPACITOR_PLATFORM_NAME]?.()
