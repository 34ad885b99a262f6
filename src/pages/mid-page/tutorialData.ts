interface TutorialBlock {
  subTitle?: string
  desc?: string
  /** The names of its pictures in the tutorial's folder, without an extension. */
  images?: readonly string[]
}
interface TutorialSection extends Omit<TutorialBlock, 'subTitle'> {
  title: string
  blocks?: readonly TutorialBlock[]
}

export const midPageTutorialData: readonly { key: string; label: string; data: readonly TutorialSection[] }[] = [
  {
    key: 'basic',
    label: '基础教程',
    data: [
      { title: '选择模板，进入编辑页', images: ['1.1-1'] },
      {
        title: '点击模块，编辑内容',
        blocks: [
          { subTitle: '标题', images: ['1.2', '1.3'] },
          { subTitle: '图片', images: ['1.4', '1.5', '1.6'] },
          { subTitle: '文案', desc: '粘贴商品链接或口令，可自动换成您的推广链接。', images: ['1.7', '1.8'] },
          { subTitle: '按钮', desc: '设置按钮名称，以及点击后复制的内容和提示。', images: ['1.9', '1.10'] },
          { subTitle: '引导步骤', desc: '告诉好友复制之后怎么做，最多三步。', images: ['1.11', '1.12'] },
          { subTitle: '分割线', desc: '把不同的商品隔开，页面更清楚。', images: ['1.13'] },
        ],
      },
    ],
  },
  {
    key: 'advanced',
    label: '进阶教程',
    data: [
      { title: '凑单商品模板', desc: '主商品搭配凑单商品，好友按步骤下单更省。', images: ['2.1', '2.2'] },
      { title: '多商品推广模板', desc: '批量粘贴商品链接，一次添加多个商品。', images: ['2.3', '2.4'] },
      { title: '单品加会场模板', desc: '商品下方放上会场，好友先领红包再下单。', images: ['2.5'] },
    ],
  },
]
