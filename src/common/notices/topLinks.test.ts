import { expect, it, vi } from 'vitest'
import { keptSetting } from '@/common/settings/remoteSetting'
import { loadTopLinkConfig } from './topLinks'

vi.mock('@/common/settings/remoteSetting', () => ({ keptSetting: vi.fn() }))

it.each([
  [{}, { show: false, content: '', title: '', Link: [], type: [] }],
  [
    { show: 1, content: null, title: 5, Link: [{ text: '教程', url: ' /pages/my/goods/share-step ' }, { text: '无' }, null, 'x'], type: 3 },
    { show: true, content: '', title: '5', Link: [{ text: '教程', url: '/pages/my/goods/share-step' }], type: [] },
  ],
])('reads %j', async (setting, config) => {
  vi.mocked(keptSetting).mockResolvedValue(setting)
  expect(await loadTopLinkConfig()).toEqual(config)
})
