import { midPageTutorialData } from '@/pages/mid-page/tutorialData'

const captions = new Map(
  midPageTutorialData.flatMap(({ data }) =>
    data.flatMap(({ title, images = [], blocks = [] }) =>
      [{ subTitle: title, images }, ...blocks].flatMap(({ subTitle, images: names = [] }) =>
        names.map((name, place) => [name, `${subTitle} 第${place + 1}步`] as const),
      ),
    ),
  ),
)

/** Returns the caption for a picture in the tutorial about landing pages, by file name. */
export const tutorialPicture = (name: string): string => captions.get(name) ?? '教程攻略 三分钟做好推广页'
