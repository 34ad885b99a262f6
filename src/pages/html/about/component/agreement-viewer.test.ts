import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { sample } from '../../../../../gateway/state'
import { openPage } from '../../../../../test/openPage'
import { waitForText } from '../../../../../test/waitForText'
import AgreementViewer from './agreement-viewer.vue'

const empty = '哎呀，暂无数据～'

it.each<[string, value: unknown, shown: string]>([
  ['an object', { protocolName: '隐私政策', content: '<p>正文</p>' }, '隐私政策正文'],
  [
    'JSON text encoded twice',
    JSON.stringify(JSON.stringify({ protocolName: ' ', content: '<p>正文</p>' })),
    '默认标题正文',
  ],
  ['plain text', ' 第一条\n第二条 ', '默认标题第一条\n第二条'],
  ['a picture alone', { content: '<img src="https://a.cn/1.png">' }, `默认标题${empty}`],
  ['an empty text', '', `默认标题${empty}`],
])('shows an agreement that is %s', async (_form, value, shown) => {
  sample.set({ parameters: { agreement: value } })
  const page = mount(AgreementViewer, { props: { configKey: 'agreement', defaultTitle: '默认标题' } })
  expect(page.text()).toBe('默认标题加载中...')
  await vi.waitFor(() => expect(page.text()).toBe(shown))
  expect(page.findAll('img[src^="https://a.cn"]')).toHaveLength(String(shown).includes(empty) && value ? 1 : 0)
})

it('offers to repeat a failed request', async () => {
  sample.set({ failures: { '/api/lzv/common/lzParam/getByKey': 500 } })
  const screen = await openPage('/pages/html/about/privacy-policy')
  await waitForText(screen, '加载失败')
  sample.set({ failures: {} })
  await screen.get('.load-more-empty button').trigger('click')
  await waitForText(screen, '我们只收集提供服务所必需的信息')
})
