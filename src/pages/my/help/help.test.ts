import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { handedOver, setStandIns } from '@/platform/standIns'
import { storage } from '@/platform/storage'
import { toastState } from '@/router/toast'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { waitForText } from '../../../../test/waitForText'
import { extractHelpSections } from './helpSections'

const sections = [{ title: '常见问题' }]
it.each([
  ['reads the sections from the whole parameter', { paramValue: JSON.stringify({ sections }) }, sections],
  ['reads the sections from the text of the parameter', JSON.stringify({ sections }), sections],
  ['reads the sections from a stored copy', { sections }, sections],
  ['returns an empty list for damaged JSON', { paramValue: '{"sections":[' }, []],
  ['returns an empty list if the sections are not a list', { sections: 'x' }, []],
  ['returns an empty list for null', null, []],
])('%s', (_, value, found) => {
  expect(extractHelpSections(value)).toEqual(found)
})

it('shows the stored sections until the gateway sends new ones', async () => {
  storage.set('helpData', { sections })
  sample.set({ parameters: { 'app.help.page.config': { sections: [] } } })
  const screen = await openPage('/pages/my/help/index')
  await flushPromises()
  expect(screen.text()).toContain('常见问题')
  expect(storage.get('helpData')).toEqual({ sections })

  sample.reset()
  const secondScreen = await openPage('/pages/my/help/index')
  await waitForText(secondScreen, '自助服务')
  expect(extractHelpSections(storage.get('helpData'))[0]?.title).toBe('自助服务')
})

it('shows a toast when the table of order limits can’t be downloaded', async () => {
  const screen = await openPage('/pages/my/help/dingdansixiao')
  setStandIns({ download: 404 })
  await screen.get('.limits').trigger('click')
  await vi.waitFor(() => expect(toastState.text).toBe('下载失败，请稍后重试'))
  expect(handedOver).toEqual([])
})
