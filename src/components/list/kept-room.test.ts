import { expect, it, vi } from 'vitest'
import { storage } from '@/platform/storage'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'

it('is as high as at the last visit until the gateway has answered', async () => {
  storage.set('room_pages/life/mt-hotel_', 321)
  sample.set({ delay: 500 })
  const screen = await openPage('/pages/life/mt-hotel')
  const height = () => screen.get<HTMLElement>('.kept-room').element.style.height
  expect(height()).toBe('321px')
  await vi.waitFor(() => expect(height()).toBe(''), 5000)
})
