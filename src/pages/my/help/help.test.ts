import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { handedOver, setStandIns } from '@/platform/standIns'
import { storage } from '@/platform/storage'
import { toastState } from '@/router/toast'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { extractHelpSections } from './helpSections'

const sections = [{ title: '常见问题' }]
it.each([
  ['the parameter', { paramValue: JSON.stringify({ sections }) }, sections],
  ['its text alone', JSON.stringify({ sections }), sections],
  ['the sections themselves', { sections }, sections],
  ['a damaged text', { paramValue: '{"sections":[' }, []],
  ['no list', { sections: 'x' }, []],
  ['nothing', null, []],
])('finds the sections in %s', (_, value, found) => {
  expect(extractHelpSections(value)).toEqual(found)
})

it('shows what came last until something else comes', async () => {
  storage.set('helpData', { sections })
  sample.set({ parameters: { 'app.help.page.config': { sections: [] } } })
  const screen = await openPage('/pages/my/help/index')
  await flushPromises()
  expect(screen.text()).toContain('常见问题')
  expect(storage.get('helpData')).toEqual({ sections })

  sample.reset()
  const anew = await openPage('/pages/my/help/index')
  await vi.waitFor(() => expect(anew.text()).toContain('自助服务'))
  expect(extractHelpSections(storage.get('helpData'))[0]?.title).toBe('自助服务')
})

it('says when the table of limits can’t be downloaded', async () => {
  const screen = await openPage('/pages/my/help/dingdansixiao')
  setStandIns({ download: 404 })
  await screen.get('.limits').trigger('click')
  await vi.waitFor(() => expect(toastState.text).toBe('下载失败，请稍后重试'))
  expect(handedOver).toEqual([])
})
