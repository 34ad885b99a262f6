import { beforeEach, describe, expect, it, vi } from 'vitest'
import { connectSession } from '@/app/session'
import * as convertLink from '@/common/service/convertLink'
import { setStandIns, standIns } from '@/platform/standIns'
import { questions } from '@/router/dialog'
import { toastState } from '@/router/toast'
import { useShareListStore } from '@/store/modules/shareList'
import { useUserStore } from '@/store/modules/user'
import { sentByWechat } from '../../../gateway/data/cloudBilling'
import { searchGoods } from '../../../gateway/data/goods'
import { sample } from '../../../gateway/state'
import { signIn } from '../../../test/openPage'
import { copyComment, copyMaterialText, postMaterialToMoments, quickOrderOf } from './materialActions'
import { addToShareList } from './materialGoods'
import type { MaterialItem } from './momentRequests'

// Turns off the cache for settings, because each test has its own templates.
vi.mock('@/common/settings/remoteSetting', async (original) => {
  const real = await original<typeof import('@/common/settings/remoteSetting')>()
  return { ...real, cachedSetting: real.readRemoteSetting }
})

const [tmall] = searchGoods({ platform: 'TIANMAO' })
const [douyin] = searchGoods({ platform: 'DOUYIN' })
const material = (goods = tmall): MaterialItem => ({
  content: '好物',
  shareContent: '.<br>好物&nbsp;分享',
  shareComment: '.手慢无',
  originGoodsId: goods!.originGoodsId,
  platformType: goods!.allianceType,
  originalPrice: 19,
  cashBackAmount: 3,
})
const noGoods = { content: '早安', shareContent: '早安', shareComment: '.你好' }
const command = expect.stringMatching(/^8\$\w+\$:\/\/ CZ0001$/)

beforeEach(() => {
  connectSession()
  signIn()
})

describe('a posting', () => {
  const setTemplate = (materialShare: string) =>
    sample.set({ parameters: { 'app.custom.copywriting': { TAOBAO: { materialShare } } } })

  it("has the operators' comment and the user's own link", async () => {
    setTemplate('原价#原价#元，返#自购佣金#元 #淘口令#')
    const { content, goods, commentList } = await quickOrderOf(material())
    const [text, link] = String(content[0]).split('\n')
    expect([text, link, goods, commentList?.map(String)]).toEqual(['好物', command, [], [`原价19元，返3元 ${link}`]])
  })

  it.each([
    ['without a template', '', material()],
    ['for a platform without templates', '#淘口令#', material(douyin)],
  ])('%s names the goods and has the comment of the material', async (_, template, item) => {
    setTemplate(template)
    const { originGoodsId, platformType: allianceType } = item
    expect(await quickOrderOf(item)).toEqual({
      content: ['好物'],
      imgList: [],
      goods: [{ allianceType, originGoodsId }],
      commentList: ['手慢无'],
    })
  })

  it('has the comment of the material if the link is refused', async () => {
    setTemplate('返#自购佣金#元 #淘口令#')
    sample.set({ failures: { '/api/convertLink/platformLinkConversion': 1006 } })
    expect(await quickOrderOf(material())).toMatchObject({
      content: ['好物'],
      goods: [{ allianceType: 'TIANMAO' }],
      commentList: ['手慢无'],
    })
  })
})

describe('copying', () => {
  const copied = async (copy: Promise<void>) => {
    await copy
    return standIns.clipboard?.split('\n')
  }
  it("adds the user's own link to the text if the material has goods", async () => {
    expect(await copied(copyMaterialText(material(), false))).toEqual(['好物', command])
    expect(await copied(copyMaterialText(noGoods, false))).toEqual(['早安'])
    vi.spyOn(convertLink, 'platformLinkConversion').mockResolvedValueOnce({ data: {} })
    expect([await copied(copyMaterialText(material(), false)), toastState.text]).toEqual([['早安'], '暂无链接'])
  })

  it('needs no login for a text that already contains its links', async () => {
    useUserStore().$reset()
    expect(await copied(copyMaterialText(material(), true))).toEqual(['.', '好物 分享'])
  })

  it('fills in the placeholders of a comment, and offers to open WeChat only if copying succeeded', async () => {
    useUserStore().userInfo.customInviteCode = 'LIZI'
    const comment = { shareComment: '#邀请码#<br>#下载地址#', downloadLink: 'https://a.example/$1' }
    const asked = copyComment(comment, true)
    await vi.waitFor(() => expect(questions[0]?.content).toBe('复制成功，是否打开微信'))
    questions[0]!.answer(false)
    expect(await copied(asked)).toEqual(['LIZI', 'https://a.example/$1'])
    setStandIns({ clipboardFails: true })
    await copyComment(comment, true)
    expect([questions.length, toastState.text]).toEqual([0, '复制失败'])
  })
})

it('adds the only goods item of a material to the share list', () => {
  addToShareList({ ...material(), goodsList: [] })
  expect(useShareListStore().pendingGoods).toMatchObject([{ originGoodsId: tmall!.originGoodsId }])
})

it('warns that a video is not posted, and posts nothing for an empty material', async () => {
  const video = { ...material(), mode: 1, video: 'https://a.example/1.mp4' }
  const posted = postMaterialToMoments(video)
  await vi.waitFor(() => expect(questions[0]?.content).toContain('视频不会一起发送'))
  questions[0]!.answer(false)
  await posted
  await postMaterialToMoments({ ...noGoods, content: '' })
  expect([toastState.text, sentByWechat()]).toEqual(['暂无素材', []])
})
