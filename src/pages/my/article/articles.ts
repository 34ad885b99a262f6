import { settings } from '@/base/settings'
import type { PagePath } from '@/router'

export const collegePictures = `${settings.staticHost}/app/images/college/`

type ArticleOf<Path> = Path extends `/pages/my/article/${infer Name}-${infer Place}` ? `${Name}-${Place}` : never

export interface CollegeArticle {
  name: string
  /** The name of the article's page in pages/my/article. */
  path: ArticleOf<PagePath>
}

const article = (path: CollegeArticle['path'], name: string): CollegeArticle => ({ path, name })

/** Returns the name of an article's picture, which is also the key of its likes in the storage. */
export const keyOf = (path: string): string => path.replaceAll('-', '_')

/** The articles by group. A group's key is also the name of the page that lists all its articles. */
export const articleGroups = {
  manual: {
    title: '实战手册',
    articles: [
      article('manual-1', '实战手册第一步'),
      article('manual-2', '实战手册第二步'),
      article('manual-3', '实战手册第三步'),
    ],
  },
  tool: {
    title: '工具箱',
    articles: [
      article('tool-1', '封面制作'),
      article('tool-2', '去水印工具'),
      article('tool-3', '违规词检测网站'),
      article('tool-4', '数据工具'),
      article('tool-5', '资源合集'),
    ],
  },
  flow: {
    title: '流量进阶营',
    articles: [
      article('flow-1', '栗舟运营模式详解'),
      article('flow-2', '发单群如何有效引流？'),
      article('flow-3', '发单群如何有效引流？第二篇'),
      article('flow-4', '如何利用社交媒体推动团队的发展'),
      article('flow-5', '推广话术和注意事项'),
    ],
  },
} as const
export type ArticleGroup = keyof typeof articleGroups

/** Returns the articles whose name or path contains the keyword. Without a keyword, returns the first three. */
export function filterCollegeArticles(articles: readonly CollegeArticle[], keyword: string): readonly CollegeArticle[] {
  const word = keyword.toLowerCase()
  return word
    ? articles.filter(({ name, path }) => [name, path].some((text) => text.toLowerCase().includes(word)))
    : articles.slice(0, 3)
}
