import { articleBlocks } from '@/components/article/articleBlocks'
import { articleGroups, keyOf } from '@/pages/my/article/articles'

const texts = import.meta.glob<string>('../../src/pages/my/article/texts/*.md', {
  query: '?raw',
  import: 'default',
  eager: true,
})

/** The caption of each picture in the college, by file name. The part before the space is the headline. */
const captions = new Map([
  ['banner', '栗舟商学院 从第一单到第一个团队'],
  ['goods_img_1', '创建清单'],
  ['goods_img_2', '粘贴商品口令 再点识别'],
  ['goods_img_3', '导入收藏夹商品'],
  ...Object.values(articleGroups).flatMap(({ title, articles }) =>
    articles.map(({ path }, place) => [keyOf(path), `${title} 第${place + 1}课`] as const),
  ),
  ...Object.values(texts).flatMap((text) =>
    articleBlocks(text).flatMap((block) => (block.kind === 'picture' ? [[block.name, block.alt] as const] : [])),
  ),
])

const motifs: [RegExp, string][] = [
  [/商学院 从第/, 'graduation-cap'],
  [/工具箱/, 'hammer-and-wrench'],
  [/流量/, 'chart-increasing'],
  [/封面|配图|图片|截图|晒单/, 'framed-picture'],
  [/直播|视频|拍摄|口播|剪辑|字幕|教程/, 'video-camera'],
  [/脚本|正文|标题|文章|笔记|话题|母稿|日记|复盘|表 /, 'memo'],
  [/私信|私聊|评论|回复|答疑|问|知乎|知道|听/, 'speech-balloon'],
  [/云发单|自动|素材/, 'robot'],
  [/群|团队|分工|新人|贴吧|豆瓣|论坛/, 'people-hugging'],
  [/收益|返利|订单|统计|报表|数据|报告/, 'chart-increasing'],
  [/券|满减|好价|一单|购物|分享|外卖/, 'shopping-bags'],
  [/抽奖|活动|结果/, 'wrapped-gift'],
  [/早上|中午|晚上|时间|每周|第\d天|预告|排好/, 'alarm-clock'],
  [/手册|学院|步骤|教/, 'open-book'],
  [/公众号|关注|菜单/, 'mobile-phone'],
]

export function collegePicture(name: string): [motif: string, text: string] {
  const text = captions.get(name) ?? ''
  return [motifs.find(([word]) => word.test(text))?.[1] ?? 'megaphone', text]
}
