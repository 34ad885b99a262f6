import { expect, it, vi } from 'vitest'
import { storage } from '@/platform/storage'
import { openPage } from '../../../../test/openPage'
import { watchRequest } from '../../../../test/watchRequest'

it('trims the typed text, and saves it in this page’s own search history', async () => {
  const requests = watchRequest('/api/search/getSearchTopMore')
  const screen = await openPage('/pages/platform/rxjh-search')
  const search = async (text: string) => {
    await screen.get('input').setValue(text)
    await screen.get('form').trigger('submit')
  }
  await search('  ')
  await vi.waitFor(() => expect(document.body.textContent).toContain('请输入搜索关键词'))
  expect(requests()).toEqual([])

  for (const word of [' 耳机 ', '100%']) await search(word)
  await vi.waitFor(() => expect(screen.find('.load-more-empty').exists()).toBe(true))
  expect(requests()).toEqual([{ keyword: '耳机' }, { keyword: '100%' }])
  expect([storage.get('search_rxjh_tags'), storage.get('search_mcbk_tags')]).toEqual([['100%', '耳机'], undefined])
  vi.restoreAllMocks()
})
