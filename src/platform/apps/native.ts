import { AppLauncher } from '@capacitor/app-launcher'
import { FileOpener } from '@capacitor-community/file-opener'
import { toFileUrl } from '../files'
import { shellHas, shellSystem } from '../shell'
import type { AppsContract } from '.'
import { AndroidApp, PackageInstaller } from './plugin'

export const openUrl: AppsContract['openUrl'] = async (url) => {
  if (!(await AppLauncher.openUrl({ url })).completed) throw new Error('No app can open this URL')
}

export const isAppInstalled: AppsContract['isAppInstalled'] = async (name) => {
  if (name.includes(':')) return (await AppLauncher.canOpenUrl({ url: name })).value
  // Not done with AppLauncher, because it makes Android return all screens of the other app. For very large apps that
  // exceeds the system's limit, and our app would crash.
  return shellSystem() === 'ios' || (await AndroidApp.isInstalled({ name })).value
}

export const openDocument: AppsContract['openDocument'] = async (path) =>
  FileOpener.open({ filePath: await toFileUrl(path) })

export const openAppSettings: AppsContract['openAppSettings'] = () =>
  shellSystem() === 'ios' ? openUrl('app-settings:') : AndroidApp.openAppSettings()

export const canInstallPackages: AppsContract['canInstallPackages'] = async () => shellHas('PackageInstaller')

export const installPackage: AppsContract['installPackage'] = async (path, kind) => {
  const file = { path: await toFileUrl(path) }
  await (kind === 'hot' ? PackageInstaller.installPackage(file) : AndroidApp.installApp(file))
}
