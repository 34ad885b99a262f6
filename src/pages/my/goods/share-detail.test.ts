import { expect, test, vi } from 'vitest'
import { connectSession } from '@/app/session'
import { saveShareList } from '@/common/service/shareLists'
import { setStandIns, standIns } from '@/platform/standIns'
import { nav } from '@/router'
import { searchGoods } from '../../../../gateway/data/goods'
import { openPage, signIn } from '../../../../test/openPage'
import { tapButton } from '../../../../test/tapButton'
import { buildShareListSaveReq, normalizeShareListDetail } from './shareListRecords'

test('shows a list to its readers, and lets them copy the owner’s purchase command and WeChat ID', async () => {
  const reasons = ['好用', '便宜', '耐用'].map((title) => ({ id: title, type: 'text' as const, title }))
  const goods = searchGoods({ platform: 'TAOBAO' })
    .slice(0, 12)
    .map((item) => ({ ...item, reasons }))
  connectSession()
  signIn()
  const list = normalizeShareListDetail({ listTitle: '送礼清单', qrTitle: 'lizi_1' }, goods)!
  const { data: id } = await saveShareList(buildShareListSaveReq(list))

  setStandIns({ clipboard: '' })
  const screen = await openPage('/pages/my/goods/share-detail', { id }, { signedIn: true })
  const tap = (text: string) => tapButton(screen, text)
  await vi.waitFor(() => expect(screen.text()).toMatch(/种草了12个宝贝/))

  const row = screen.get('.shared-goods')
  expect(row.findAll('li')).toHaveLength(1)
  await row.get('.shared-goods-reasons').trigger('click')
  expect(row.findAll('li')).toHaveLength(3)
  expect(screen.findAll('.shared-goods')[1]!.findAll('li')).toHaveLength(1)

  await tap('复制口令')
  await vi.waitFor(() => expect(standIns.clipboard).toBeTruthy())
  expect(nav.topRoute()).toBe('pages/my/goods/share-detail')
  await screen.get('[aria-label=微信二维码]').trigger('click')
  await tap('微信号：lizi_1')
  await vi.waitFor(() => expect(standIns.clipboard).toBe('lizi_1'))
})
