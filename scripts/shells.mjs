// Makes the changes to a native shell that the plugin in native/ can't make, and copies the files of native/shells/
// into it. Runs after `cap add` and `cap sync`.
import { cpSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import plist from 'plist'

const { version } = JSON.parse(readFileSync('package.json', 'utf8'))
/** 30002 for version 3.0.2. The phone's system compares these numbers to find out which package is newer. */
const build = version.split('.').reduce((number, part) => number * 100 + Number(part), 0)

/**
 * Applies edits to a file. Each edit has a name for error messages, the place to change, and the new text. If the place
 * is only a position, `(?=…)`, the text is inserted there. An edit without a new text only checks that the place
 * exists, because our own files rely on it.
 */
function edit(file, edits) {
  let text = readFileSync(file, 'utf8')
  for (const [what, place, wanted = place] of edits) {
    if (text.includes(wanted)) continue
    if (text.search(place) < 0)
      throw new Error(`scripts/shells.mjs can't find the place for ${what} in ${file}. The template may have changed.`)
    text = text.replace(place, wanted)
  }
  writeFileSync(file, text)
}

/**
 * First deletes the template's own icons and launch pictures. Otherwise they would remain beside ours, in other sizes.
 */
function putFiles(shell, pictures, templateFiles) {
  for (const file of readdirSync(pictures, { recursive: true }))
    if (templateFiles.test(file)) rmSync(`${pictures}/${file}`)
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
    // A backup would restore the user's data without their access token, which is encrypted with a key that
    // never leaves the phone.
    ['the backup', /android:allowBackup="true"/, 'android:allowBackup="false"'],
    ['the round icon', /android:roundIcon="@mipmap\/ic_launcher_round"/, 'android:roundIcon="@mipmap/ic_launcher"'],
    ['the launch theme', '"@style/AppTheme.NoActionBarLaunch"'],
    // The app only uses the notifications plugin to check and request the permission, so nothing has to run when the
    // phone starts. A push service may need these parts.
    ['the tools namespace', />(?=\s*<application)/, ' xmlns:tools="http://schemas.android.com/tools">'],
    [
      'the receiver',
      /(?= {4}<\/application>)/,
      `        <receiver android:name="${restoreReceiver}" tools:node="remove" />\n`,
    ],
    [
      'a permission',
      /(?=<\/manifest>)/,
      '    <uses-permission android:name="android.permission.RECEIVE_BOOT_COMPLETED" tools:node="remove" />\n',
    ],
    [
      'a permission',
      /(?=<\/manifest>)/,
      '    <uses-permission android:name="android.permission.WAKE_LOCK" tools:node="remove" />\n',
    ],
  ])
  edit(`${main}/res/xml/file_paths.xml`, [
    ['the shared files', /(?=<\/paths>)/, '    <files-path name="files" path="." />\n'],
  ])
  putFiles('android', `${main}/res`, /(ic_launcher|splash)\w*\.(png|xml)$/)
}

/** Xcode ignores a file unless its project lists it in all four places. */
function addPrivacyManifest(project) {
  const file = '4C495A484F55000000000001 /* PrivacyInfo.xcprivacy */'
  const resource = '4C495A484F55000000000002 /* PrivacyInfo.xcprivacy in Resources */'
  const reference =
    '{isa = PBXFileReference; lastKnownFileType = text.xml; path = PrivacyInfo.xcprivacy; sourceTree = "<group>"; }'
  edit(project, [
    [
      'the privacy manifest',
      /(?=\/\* End PBXBuildFile)/,
      `\t\t${resource} = {isa = PBXBuildFile; fileRef = ${file}; };\n`,
    ],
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
  // Xcode changes the order and format of these lines, so they are only added if the file isn't listed yet.
  if (!readFileSync(project, 'utf8').includes('PrivacyInfo.xcprivacy')) addPrivacyManifest(project)
  // On iOS, pages know the height of the status bar and can extend behind it. If the app only set this when it starts,
  // the setting would be lost as soon as the user picks a picture.
  edit(`${app}/capacitor.config.json`, [['the status bar', /"overlaysWebView": false/, '"overlaysWebView": true']])
  edit(`${app}/Base.lproj/LaunchScreen.storyboard`, [['the launch picture', 'image="Splash"']])
  const info = [`${app}/Info.plist`, 'native/Info.plist'].map((file) => plist.parse(readFileSync(file, 'utf8')))
  writeFileSync(`${app}/Info.plist`, plist.build(Object.assign({}, ...info)))
  putFiles('ios', `${app}/Assets.xcassets`, /\.png$/)
}

// `cap sync` also runs this script for the web, which has no shell.
const platform = process.env.CAPACITOR_PLATFORM_NAME
if (platform === 'android') setAndroid()
if (platform === 'ios') setIos()
