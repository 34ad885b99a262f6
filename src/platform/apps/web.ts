import { openElsewhere, opensInBrowser, saveFile } from '../outside'
import { standIns } from '../standIns'
import { Unavailable } from '../unavailable'
import type { AppsContract } from '.'

/** `name` is a package name, or a URL that is compared by its scheme. */
function isMissing(name: string): boolean {
  const app = name.toLowerCase().replace(/:.*/s, '')
  return standIns.missingApps.some((missing) => missing === '*' || missing.toLowerCase() === app)
}

export const openUrl: AppsContract['openUrl'] = async (url) => {
  if (!opensInBrowser(url) && isMissing(url)) throw new Error('No app can open this URL')
  openElsewhere(url)
}

export const isAppInstalled: AppsContract['isAppInstalled'] = async (name) =>
  (standIns.system === 'ios' && !name.includes(':')) || !isMissing(name)

/** The browser saves the document, or shows it if it can. */
export const openDocument: AppsContract['openDocument'] = async (path) => saveFile(path)

export const openAppSettings: AppsContract['openAppSettings'] = async () => {
  if (!standIns.appSettings) throw new Unavailable("The app's settings page")
}

export const canInstallPackages: AppsContract['canInstallPackages'] = async () => standIns.installer !== 'missing'

export const installPackage: AppsContract['installPackage'] = async () => {
  if (standIns.installer === 'missing') throw new Unavailable('Installing a package')
  if (standIns.installer === 'refuses') throw new Error('The package was refused')
}
