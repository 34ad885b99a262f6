import { paths } from '@/common/service/paths'
import { type SampleGoods, searchGoods } from '../data/goods'
import { findGoodsByQuery } from '../data/lists'
import { products } from '../data/products'
import { family, paged, post } from '../family'

const xianyuCategories = [...new Set(searchGoods({ platform: 'XY' }).map(({ category }) => category))]

/** The subcategories of a category, which are the first words of its products' names. The last category has none. */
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
    const found = findGoodsByQuery('XY', { queryParams: wanted })
    const isPart = ({ title }: SampleGoods) => subCategoryName && title.includes(subCategoryName)
    // A subcategory returns the whole category, which is long enough to scroll, but starts with its own goods.
    return paged([...found.filter(isPart), ...found.filter((item) => !isPart(item))], body)
  },
})
