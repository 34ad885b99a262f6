import { onScopeDispose } from 'vue'
import { bus } from '@/base/bus'
import { sureOf } from '@/common/answers/sureOf'
import { usePagination } from '@/common/paging'
import type { ListAnswer, ListRequest } from '@/common/service/lists'
import {
  deleteShareList,
  getMyShareListPage,
  getOfficialShareListPage,
  getShareListDetail,
  type ShareListRecord,
} from '@/common/service/shareLists'
import { whileLoading } from '@/common/taps/whileLoading'
import { ask, nav, onShow, toastDone, usePage } from '@/router'
import type { ShareList } from '@/store/modules/shareList'
import { normalizeShareListSummary } from './shareListRecords'

type ListsAnswer = { data: (ListAnswer<ShareListRecord> & { total?: number }) | null }

const summaries = ({ data }: ListsAnswer) => ({
  list: (data?.resultList ?? []).flatMap((record) => normalizeShareListSummary(record) ?? []),
  total: data?.totalCount ?? data?.total,
})

export const officialLists = (body: ListRequest) => getOfficialShareListPage(body).then(summaries)

/** The user's lists, for the pages on which he changes them. Once one was saved they are loaded anew, else only what they say. */
export function useOwnLists() {
  const list = usePagination((body: ListRequest) => getMyShareListPage(body).then(summaries), {
    autoLoad: true,
    pageSize: 10,
    endsOn: 'total',
    rowKey: 'shareListId',
  })

  /** Without an id a new one is made. */
  const edit = (id?: string) => nav.push('/pages/my/goods/bill-add', { id })

  let wasSaved = false
  function renew() {
    if (wasSaved) void list.refresh()
    else if (list.state.data.length) void list.renewRows()
    wasSaved = false
  }
  onShow(renew)
  const page = usePage()
  // He may be back here before it has ended.
  onScopeDispose(
    bus.on('own-work:sent', () => {
      wasSaved = true
      if (page.shown) renew()
    }),
  )

  /** Asks first. Answers whether the list is gone. */
  async function remove({ shareListId }: ShareList): Promise<boolean> {
    if (!(await ask({ title: '温馨提示', content: '确定要删除该清单吗？', confirmText: '确认', cancelText: '取消' }))) return false
    const isGone = async () => !(await getShareListDetail({ shareListId })).data
    await whileLoading(() => sureOf(() => deleteShareList({ shareListId }), isGone), '删除中...')
    list.removeData(shareListId, 'shareListId')
    toastDone('删除成功')
    return true
  }

  return { list, edit, remove }
}
