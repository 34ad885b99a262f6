import { expect, it, vi } from 'vitest'
import { storage } from '@/platform/storage'
import { instantGateway } from '../../../test/instantGateway'
import { openPage } from '../../../test/openPage'

it('keeps the height of the last visit until the response has arrived', async () => {
  let respond = () => {}
  const response = new Promise<void>((resolve) => {
    respond = resolve
  })
  instantGateway().answers = { getConfig: () => response }
  storage.set('room_pages/life/mt-hotel_', 321)
  const screen = await openPage('/pages/life/mt-hotel')
  const height = () => screen.get<HTMLElement>('.reserved-space').element.style.height
  expect(height()).toBe('321px')
  respond()
  await vi.waitFor(() => expect(height()).toBe(''))
})
