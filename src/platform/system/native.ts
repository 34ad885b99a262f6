import { App } from '@capacitor/app'
import { Device } from '@capacitor/device'
import { shellSystem } from '../shell'
import type { FixedInfo } from '.'
import { PhoneInfo } from './plugin'

export async function readPhone(): Promise<FixedInfo> {
  const platform = shellSystem()
  const [app, device] = await Promise.all([App.getInfo(), Device.getInfo()])
  const plain = {
    romName: platform === 'ios' ? 'iOS' : 'Android',
    romVersion: device.osVersion,
    brand: device.manufacturer,
    storeChannel: platform === 'ios' ? 'ios' : '',
  }
  const { romName, romVersion, brand, storeChannel } =
    platform === 'ios' ? plain : await PhoneInfo.getPhoneInfo().catch(() => plain)
  return {
    platform,
    osName: platform,
    osVersion: device.osVersion,
    romName,
    romVersion,
    brand,
    deviceBrand: brand,
    model: device.model,
    deviceModel: device.model,
    appVersion: app.version,
    appVersionCode: Number(app.build),
    app_id: app.id,
    app_name: app.name,
    packageName: app.id,
    storeChannel,
  }
}
