import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { feizhuSharePreset } from '@/base/sharePresets'
import SharePosterPopup from '@/components/poster/share-poster-popup.vue'
import ShareButton from './share-button.vue'

it('keeps a page’s link while that page is drawn anew, and never takes it to another page', async () => {
  const button = mount(ShareButton, {
    props: { preset: feizhuSharePreset, pageInfo: { pages: '/pages/a' } },
    global: { stubs: { SharePosterPopup: true } },
  })
  const shared = () => button.getComponent(SharePosterPopup).props('info')
  shared().href = 'https://a.example/1'
  await button.setProps({ pageInfo: { pages: '/pages/a' } })
  expect(shared().href).toBe('https://a.example/1')
  await button.setProps({ pageInfo: { pages: '/pages/b' } })
  expect(shared()).toEqual({ ...feizhuSharePreset, pageInfo: { pages: '/pages/b' } })
})
