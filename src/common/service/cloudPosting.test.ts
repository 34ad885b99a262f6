import { expect, it, vi } from 'vitest'
import { connectSession } from '@/app/session'
import { useUserStore } from '@/store/modules/user'
import { newToken } from '../../../gateway/data/users'
import { type CloudMessage, quickOrder, sourceGroupCreateBatchMessage } from './cloudPosting'

it('removes markup from texts and sends everything else unchanged', async () => {
  connectSession()
  useUserStore().accessToken = newToken()
  const answer = globalThis.fetch
  let sent: unknown
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (address, request) => {
    sent = JSON.parse(String(request?.body))
    return answer(address, request)
  })

  const picture = { messageType: 1, content: 'https://a.example/<b>1</b>.png' }
  const text: CloudMessage = { messageType: '0', content: 'x<br>y', id: 7 }
  const group = { targetChartRoomId: '1', content: [text, picture] }
  await sourceGroupCreateBatchMessage(group)
  expect(sent).toEqual({ targetChartRoomId: '1', content: [{ ...text, content: 'x\ny' }, picture] })
  expect(group.content[0]).toBe(text)
  expect(text.content).toBe('x<br>y')

  const posting = { imgList: ['<1>'], goods: [] }
  await quickOrder({ ...posting, content: ['<p>A</p><p>B</p>'], commentList: ['<b>C</b>', 5 as never] })
  expect(sent).toEqual({ ...posting, content: ['A\nB'], commentList: ['C', 5] })
})
