import { expect, it, vi } from 'vitest'
import { toastState } from '@/router/toast'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { jdMenu, pddMenu } from './menus'

it.each([
  [undefined, '1.9包邮', 5, 'banner_1'],
  ['4', '1.9包邮', 5, 'banner_1'],
  ['6', '限时秒杀', 4, 'banner_6'],
])('the Pinduoduo menu of type %j is "%s"', (type, title, searchType, picture) => {
  expect(pddMenu(type)).toMatchObject({
    title,
    filters: { searchType },
    banner: expect.stringContaining(`/pdd/${picture}.png`),
  })
})

it.each([
  [undefined, '好券商品', 0, 'banner_1'],
  ['10', '好券商品', 0, 'banner_1'],
  ['9', '京东超市', 9, 'banner_10'],
])('the JD menu of type %j is "%s", also when it is shared', (type, title, searchType, picture) => {
  const menu = jdMenu(type)
  expect(menu).toMatchObject({ title, filters: { searchType }, banner: expect.stringContaining(`/jd/${picture}.png`) })
  expect(menu.share?.preset).toMatchObject({
    title: `✅${title}`,
    pageInfo: { pages: '/pages/platform/jd-sphd', type: searchType },
  })
})

it('shows a Pinduoduo menu’s failure to load only in its list, with a button to retry', async () => {
  sample.set({ failures: { '/api/roz/pdd/queryMenuGoodsList': { code: 500, msg: '系统繁忙' } } })
  const screen = await openPage('/pages/platform/pdd-sphd')
  const retryButton = await vi.waitFor(() => screen.get('.load-more-empty button'))
  expect(toastState.show).toBe(false)
  sample.set({ failures: {} })
  await retryButton.trigger('click')
  await vi.waitFor(() => expect(screen.findAll('article').length).toBeGreaterThan(0))
})
