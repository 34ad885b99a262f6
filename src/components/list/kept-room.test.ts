import { expect, it, vi } from 'vitest'
import { storage } from '@/platform/storage'
import { instantGateway } from '../../../test/instantGateway'
import { openPage } from '../../../test/openPage'

it('is as high as at the last visit until the gateway has answered', async () => {
  let answer = () => {}
  const held = new Promise<void>((resolve) => {
    answer = resolve
  })
  instantGateway().answers = { getConfig: () => held }
  storage.set('room_pages/life/mt-hotel_', 321)
  const screen = await openPage('/pages/life/mt-hotel')
  const height = () => screen.get<HTMLElement>('.kept-room').element.style.height
  expect(height()).toBe('321px')
  answer()
  await vi.waitFor(() => expect(height()).toBe(''))
})
