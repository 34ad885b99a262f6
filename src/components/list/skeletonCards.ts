import { defineComponent, h } from 'vue'
import Skeleton from './skeleton.vue'

interface Sizes {
  /** Numbers are in rpx. */
  imageWidth: string | number
  imageHeight: string | number
  titleRows: number
}

/** Creates the placeholder component of a card, with a picture, a title and the given blocks in the last line. */
const card = (look: string, { imageWidth, imageHeight, titleRows }: Sizes, lastLine: object[]) =>
  defineComponent(
    (props: Partial<Sizes>) => () =>
      h('div', { class: ['skeleton-card', look] }, [
        h(Skeleton, { variant: 'image', width: props.imageWidth, height: props.imageHeight, borderRadius: 16 }),
        h('div', { class: 'skeleton-card-body' }, [
          h(Skeleton, { variant: 'text', rows: props.titleRows }),
          h(
            'div',
            { class: 'skeleton-card-end' },
            lastLine.map((block) => h(Skeleton, block)),
          ),
        ]),
      ]),
    {
      props: {
        imageWidth: { type: [String, Number], default: imageWidth },
        imageHeight: { type: [String, Number], default: imageHeight },
        titleRows: { type: Number, default: titleRows },
      },
    },
  )

const button = { variant: 'button', width: 314, height: 60, borderRadius: 10 }
const words = (width: number) => ({ variant: 'text', width })

export const SkeletonActivityCard = card('activity', { imageWidth: '100%', imageHeight: 240, titleRows: 2 }, [
  button,
  button,
])
export const SkeletonListRow = card('row', { imageWidth: 220, imageHeight: 220, titleRows: 3 }, [
  words(200),
  words(100),
])
export const SkeletonListColumn = card('column', { imageWidth: '100%', imageHeight: 344, titleRows: 2 }, [
  words(150),
  words(100),
])
