import { expect, it, vi } from 'vitest'
import { checkPermission, requestPermissionWithGuide } from '@/common/phone/permission'

const { states } = vi.hoisted(() => ({
  states: { photos: 'granted', camera: 'prompt', coarseLocation: 'prompt-with-rationale' },
}))
vi.mock('@/platform/shell', () => ({ inShell: () => true }))
vi.mock('@capacitor/camera', () => ({
  Camera: { checkPermissions: async () => states, requestPermissions: async () => ({ ...states, camera: 'denied' }) },
}))
vi.mock('@/platform/apps/plugin', () => ({
  AndroidApp: { checkPermissions: async () => states, requestPermissions: async () => ({ coarseLocation: 'granted' }) },
}))
vi.mock('@/platform/system', () => ({ isAndroid: () => true, isIos: () => false }))

it.each([
  ['album', 'granted', true],
  ['camera', 'notDetermined', false],
  ['location', 'denied', true],
  ['contact', 'notDetermined', false],
])('on Android, "%s" is %s before a request, and granted after it: %s', async (type, before, after) => {
  expect(await checkPermission(type)).toBe(before)
  expect(await requestPermissionWithGuide(type, { customModal: async () => true })).toBe(after)
})
