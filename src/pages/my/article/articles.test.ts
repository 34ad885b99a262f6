import { expect, it } from 'vitest'
import { storage } from '@/platform/storage'
import { openPage } from '../../../../test/openPage'
import { waitForText } from '../../../../test/waitForText'
import { loadArticleLike, toggleArticleLike } from './articleLikes'
import { articleGroups, filterCollegeArticles } from './articles'

it.each([
  ['', [3, 3, 3]],
  ['引流', [0, 0, 2]],
  ['TOOL', [0, 5, 0]],
  ['1', [1, 1, 1]],
  ['-', [3, 5, 5]],
  [' ', [0, 0, 0]],
])('the keyword %j finds %j articles in the groups manual, tool and flow', (keyword, counts) => {
  expect(Object.values(articleGroups).map(({ articles }) => filterCollegeArticles(articles, keyword).length)).toEqual(
    counts,
  )
})

it('saves the likes of each article', () => {
  storage.set('articleLike', { flow_1: { likeValue: 300, isLike: true }, flow_2: 'damaged' })
  const first = loadArticleLike('flow-2')
  expect(first.isLike).toBe(false)
  expect(first.likeValue).toBeGreaterThanOrEqual(200)
  expect(first.likeValue).toBeLessThan(10_000)
  expect(loadArticleLike('flow-2')).toEqual(first)

  const liked = toggleArticleLike('flow-2', first)
  expect(liked).toEqual({ likeValue: first.likeValue + 1, isLike: true })
  expect(loadArticleLike('flow-2')).toEqual(liked)
  expect(toggleArticleLike('flow-2', liked)).toEqual(first)
  expect(loadArticleLike('flow-1')).toEqual({ likeValue: 300, isLike: true })
})

it('lists the other articles of the same group below an article, and opens them', async () => {
  const screen = await openPage('/pages/my/article/tool-2')
  const names = () => screen.findAll('.article-page button b').map((name) => name.text())
  expect(names()).toEqual(['封面制作', '违规词检测网站', '数据工具', '资源合集'])
  await screen.findAll('.article-page button').at(-1)!.trigger('click')
  await waitForText(screen, '阿里巴巴矢量图标库')
})
