import { paths } from '@/common/service/paths'
import { type SampleGoods, searchGoods } from '../data/goods'
import { listed } from '../data/lists'
import { products } from '../data/products'
import { family, paged, post } from '../family'

const xianyuCategories = [...new Set(searchGoods({ platform: 'XY' }).map(({ category }) => category))]

/** What a category consists of: the first words of its products' names. The last category isn't divided. */
const partsOf = (category: string) =>
  category === xianyuCategories.at(-1)
    ? null
    : [...new Set(products.filter((product) => product.category === category).map(({ name }) => name.split(' ')[0]!))]

export default family({
  'GET /api/roz/xianyu/queryCategoryListV2': () =>
    xianyuCategories.map((categoryName) => ({
      categoryName,
      subCategories: partsOf(categoryName)?.map((name) => ({ categoryName: name })),
    })),
  [post(paths.searchXianyuGoods)]: ({ body }) => {
    const { subCategoryName, ...wanted } = body.queryParams ?? {}
    const found = listed('XY', { queryParams: wanted })
    const isPart = ({ title }: SampleGoods) => subCategoryName && title.includes(subCategoryName)
    // A part of a category shows the whole of it, which is long enough to scroll, but begins with its own.
    return paged([...found.filter(isPart), ...found.filter((item) => !isPart(item))], body)
  },
})
