import { expect, it, vi } from 'vitest'
import { nav } from '@/router'
import { maskedLoading } from '@/router/loading'
import { searchGoods } from '../../../gateway/data/goods'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { waitForText } from '../../../test/waitForText'
import { watchRequest } from '../../../test/watchRequest'
import { pickedProduct } from './giftMoney/product'

const item = searchGoods({ platform: 'JD' })[0]!

async function open() {
  await nav.relaunch('/pages/platform/lj-tutorial')
  const screen = await openPage('/pages/platform/lj-product', { platform: 'jd' }, { signedIn: true })
  await waitForText(screen, '选此商品')
  const recognise = async () => {
    await screen.get('[name=product]').setValue(`看看 ${item.title}`)
    await screen.get('form').trigger('submit')
  }
  return { screen, recognise }
}

it('passes a pasted product on to the campaign form', async () => {
  const { screen, recognise } = await open()
  await recognise()
  await vi.waitFor(() => expect(screen.findAll('.lj-product-found article')).toHaveLength(1))
  await screen.get('.lj-product-found button').trigger('click')
  await vi.waitFor(() =>
    expect(pickedProduct.get()).toMatchObject({ originGoodsId: item.originGoodsId, title: item.title }),
  )
})

it('asks for a missing authorisation only once for each pasted text', async () => {
  const { screen, recognise } = await open()
  sample.set({ refusedPlatforms: ['JD'] })
  const requests = watchRequest('/api/convertLink/createConversionLink')
  await recognise()
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/full-screen/auth'))
  expect(requests()).toHaveLength(1)
  await nav.back()
  await vi.waitFor(() => expect(requests()).toHaveLength(1))
  await vi.waitFor(() => expect(maskedLoading()).toBeUndefined())
  await nav.settled()
  expect([nav.topRoute(), (screen.get('[name=product]').element as HTMLInputElement).value]).toEqual([
    'pages/platform/lj-product',
    `看看 ${item.title}`,
  ])
})
