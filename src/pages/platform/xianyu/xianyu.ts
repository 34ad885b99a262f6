import { computed, ref } from 'vue'
import type { GoodsItem } from '@/base/goodsItem'
import { settings } from '@/base/settings'
import type { SharePosterPreset } from '@/base/sharePresets'
import { copyText } from '@/common/clipboard/copyText'
import { type ConvertibleActivity, convertActivity } from '@/common/jumps/openAllianceActivity'
import { openConverted } from '@/common/jumps/openConverted'
import { convertMaterialGoods } from '@/common/materials'
import { type ListTab, pageOf, type TabKey, tabPagination } from '@/common/paging'
import { getPageByType } from '@/common/service/allianceActivity'
import { get } from '@/common/service/client'
import { searchXianyuGoods } from '@/common/service/goodsLists'
import type { ListRequest } from '@/common/service/lists'
import { whileLoading } from '@/common/taps/whileLoading'
import { nav, usePage } from '@/router'
import { useUserStore } from '@/store/modules/user'

export const xianyuSharePreset: SharePosterPreset = {
  title: '✅闲鱼',
  summary: '闲鱼精选好货推广，官方补贴领大额红包',
  href: '',
  bgColor: '#ffe60f',
  color: '#555',
  posterBg: `${settings.staticHost}/app/images/platform/xy/bg2.png`,
  linkImage: '/static/images/common/logo_xy.png',
  pageInfo: { pages: '/pages/platform/xy' },
}

interface CategoryRecord {
  categoryName: string
  subCategories?: { categoryName: string }[] | null
}
const queryCategoryListV2 = () => get<CategoryRecord[] | null>('/api/roz/xianyu/queryCategoryListV2')

interface XianyuCategory extends ListTab {
  key: number
  children: string[]
  /** The index of the subcategory that was chosen last. */
  active: number
}

type Content = ListTab & { load: (body: ListRequest) => Promise<{ data: object | null }> }

/** The contents of the channel: goods by category and subcategory, or activities. */
export function useXianyuChannel() {
  const page = usePage()
  const categories = ref<XianyuCategory[]>()
  const categoryIndex = ref(0)
  const category = computed(() => categories.value?.[categoryIndex.value])

  /** The goods need a category. If the categories fail to load, so does this list, and retrying it loads both. */
  async function loadGoods(body: ListRequest) {
    if (!categories.value) {
      const { data } = await queryCategoryListV2()
      // The user has closed the page. If the goods were requested now and failed, the toast would
      // appear on another page.
      if (!nav.isOpen(page.key)) return { data: null }
      // Another load may have set them in the meantime, and the user may have chosen one since.
      categories.value ??= (data ?? []).map(({ categoryName, subCategories }, key) => ({
        key,
        name: categoryName,
        children: (subCategories ?? []).map((part) => part.categoryName),
        active: 0,
      }))
    }
    const { name, children = [], active = 0 } = category.value ?? {}
    return searchXianyuGoods({ ...body, queryParams: { categoryName: name, subCategoryName: children[active] } })
  }

  const contents = tabPagination((body: ListRequest, { load }: Content) => load(body).then(pageOf<object>), {
    pageSize: 20,
  })
  contents.initTabs([
    { key: 'goods', name: '商品', load: loadGoods },
    {
      key: 'activities',
      name: '活动',
      load: (body) => getPageByType({ ...body, queryParams: { platformCode: 'XY' } }),
    },
  ])
  /** Shows and reloads a tab, even if it is the current one. */
  const show = (key: TabKey) => contents.switchTab(key, true)
  function choose(key = categoryIndex.value, part = categories.value?.[key]?.active ?? 0) {
    // If the user taps the selected category again, its rows stay until the new ones have loaded.
    if (key !== categoryIndex.value || part !== category.value?.active) contents.clearTabCache('goods')
    categoryIndex.value = key
    if (category.value) category.value.active = part
    void show('goods')
  }
  void show('goods')
  return { contents, show, categories, category, choose }
}

const loadingText = '请求中...'

/** Buys goods directly, because Xianyu's goods have no detail page. */
export async function buyXianyuGoods(item: GoodsItem): Promise<void> {
  if (!(await useUserStore().ensureAuthorised('XY'))) return
  openConverted(await whileLoading(() => convertMaterialGoods(item), loadingText))
}

export async function openXianyuActivity(activity: ConvertibleActivity): Promise<void> {
  const link = await convertActivity(activity, loadingText)
  if (link) openConverted(link)
}

export async function copyXianyuActivity(activity: ConvertibleActivity): Promise<void> {
  const link = await convertActivity(activity, loadingText)
  if (link) await copyText(link.convertedCode, '已复制到剪切板')
}
