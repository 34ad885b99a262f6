import { Haptics, ImpactStyle } from '@capacitor/haptics'

export const vibrate = (): Promise<void> => Haptics.impact({ style: ImpactStyle.Light })
