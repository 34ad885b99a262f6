#!/usr/bin/env bash
# Creates both native shells of the built app in a temporary folder, and checks what can be checked without Apple's and
# Google's tools. Needs Debian's packages aapt and android-framework-res.
set -euo pipefail
cd "$(dirname "$0")/.."

work=$(mktemp -d)
trap 'rm -rf "$work"' EXIT
ln -s "$PWD"/{package.json,capacitor.config.ts,node_modules,native,scripts,dist} "$work"
cd "$work"

fail() {
  echo "$1"
  exit 1
}
# Fails unless the file contains all of these texts.
has() {
  for text in "${@:2}"; do grep -qF "$text" "$1" || fail "$1 lacks $text"; done
}

for shell in android ios; do npx cap add $shell >log 2>&1 || fail "$(cat log)"; done
mkdir first
cp -r android ios first
npx cap sync >log 2>&1 || fail "$(cat log)"
for shell in android ios; do diff -r first/$shell $shell || fail "A second sync changes $shell"; done

version=$(node -p "require('./package.json').version")
has android/app/build.gradle "versionName \"$version\""
has ios/App/App.xcodeproj/project.pbxproj "MARKETING_VERSION = $version;" PrivacyInfo.xcprivacy
has android/app/src/main/assets/capacitor.plugins.json app.lizhou.phone.{AndroidApp,ImageShare,PhoneInfo}Plugin
has ios/App/App/capacitor.config.json {OwnPageOnly,Pasteboard}Plugin
# AndroidAppPlugin writes to these preferences of Capacitor.
has node_modules/@capacitor/android/capacitor/src/main/java/com/getcapacitor/Bridge.java '"PluginPermStates"'
# The app's URL schemes, and the reasons for its permissions. iOS ends an app that asks for a permission
# without giving a reason.
has ios/App/App/Info.plist rozederuv raveravevirav \
  NS{Camera,LocationWhenInUse,Microphone,PhotoLibrary,PhotoLibraryAdd,UserTracking}UsageDescription
has native/android/src/main/AndroidManifest.xml rozederuv raveravevirav \
  permission.{ACCESS_COARSE_LOCATION,ACCESS_FINE_LOCATION,CAMERA,RECORD_AUDIO,REQUEST_INSTALL_PACKAGES}

# Android's own compiler reads both manifests and the resources. The resources of AndroidX are only declared here.
mkdir -p androidx/values
cat >androidx/values/values.xml <<'XML'
<resources>
  <style name="Theme.AppCompat.Light.NoActionBar" parent="android:Theme.Material.Light.NoActionBar" />
  <style name="Theme.AppCompat.Light.DarkActionBar" parent="android:Theme.Material.Light.DarkActionBar" />
  <style name="Theme.SplashScreen" parent="android:Theme.Material.Light.NoActionBar" />
  <attr name="windowSplashScreenBackground" format="color" />
  <attr name="windowSplashScreenAnimatedIcon" format="reference" />
  <attr name="postSplashScreenTheme" format="reference" />
</resources>
XML
aapt2 compile --dir androidx -o androidx.zip
aapt2 compile --dir android/app/src/main/res -o resources.zip
for manifest in android/app native/android; do
  # Debian's version of the compiler doesn't know <queries> yet.
  sed -e '/<queries>/,/<\/queries>/d' -e 's/${applicationId}/app.lizhou/' -e 's/<manifest /&package="app.lizhou" /' \
    $manifest/src/main/AndroidManifest.xml >AndroidManifest.xml
  aapt2 link --auto-add-overlay --min-sdk-version 23 -I /usr/share/android-framework-res/framework-res.apk \
    --manifest AndroidManifest.xml -o app.apk androidx.zip resources.zip
done
echo "The native shells have passed all checks that don't need Apple's and Google's tools."
