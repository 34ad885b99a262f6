import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { nav } from '@/router'
import { PAGE } from '@/router/pageHooks'
import { registerPopup } from '@/router/registerPopup'
import ComparePopup from './compare-popup.vue'

const open = (query: object) =>
  mount(ComparePopup, {
    attachTo: document.body,
    props: { info: {} },
    global: { plugins: [registerPopup], provide: { [PAGE as symbol]: { key: 'detail', query } } },
  })

it.each([
  [{ isCompare: 'true' }, true],
  [{ isCompare: 'false' }, false],
  [{}, false],
])('with the query %o, the notice opens once the goods have loaded: %s', async (query, opens) => {
  const notice = open(query)
  expect(notice.text()).toBe('')
  await notice.setProps({ info: { title: '栗子仁', allianceType: 'PDD' } })
  await vi.dynamicImportSettled()
  expect(notice.text().includes('《拼多多新规说明》')).toBe(opens)
})

it('opens a search for similar goods on the same platform, and does not open again', async () => {
  const push = vi.spyOn(nav, 'push').mockResolvedValue('done')
  const notice = open({ isCompare: 'true' })
  await notice.setProps({ info: { title: '100%纯棉', allianceType: 'TAOBAO' } })
  await vi.waitFor(() => notice.get('button').trigger('click'))
  expect(push).toHaveBeenCalledWith('/pages/home/search', { keyword: '100%纯棉', key: 'tb' })
  await notice.setProps({ info: { title: '100%纯棉毛巾', allianceType: 'TAOBAO' } })
  expect(notice.get('.notice-popup').isVisible()).toBe(false)
})
