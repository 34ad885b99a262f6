import { expect, it, vi } from 'vitest'
import { cachedSetting } from '@/common/settings/remoteSetting'
import { loadTopLinkConfig } from './topLinks'

vi.mock('@/common/settings/remoteSetting', () => ({ cachedSetting: vi.fn() }))

it.each([
  [{}, { show: false, content: '', title: '', Link: [], type: [] }],
  [
    {
      show: 1,
      content: null,
      title: 5,
      Link: [{ text: '教程', url: ' /pages/my/goods/share-step ' }, { text: '无' }, null, 'x'],
      type: 3,
    },
    { show: true, content: '', title: '5', Link: [{ text: '教程', url: '/pages/my/goods/share-step' }], type: [] },
  ],
])('reads the setting %j', async (setting, config) => {
  vi.mocked(cachedSetting).mockResolvedValue(setting)
  expect(await loadTopLinkConfig()).toEqual(config)
})
