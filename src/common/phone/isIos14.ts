import { getSystemInfo, isIos } from '@/platform/system'

/** An iOS from before 15.0. The versions are compared as text, so that a 9 isn't one of them. */
export const isIos14 = (): boolean => isIos() && getSystemInfo().osVersion < '15.0'
