import { onScopeDispose } from 'vue'
import { bus } from '@/base/bus'
import { usePagination } from '@/common/paging'
import { sendAndVerify } from '@/common/requests/sendAndVerify'
import type { ListReply, ListRequest } from '@/common/service/lists'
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

type ListsReply = { data: (ListReply<ShareListRecord> & { total?: number }) | null }

const summaries = ({ data }: ListsReply) => ({
  list: (data?.resultList ?? []).flatMap((record) => normalizeShareListSummary(record) ?? []),
  total: data?.totalCount ?? data?.total,
})

export const officialLists = (body: ListRequest) => getOfficialShareListPage(body).then(summaries)

/**
 * The user's share lists, for the pages on which they can be changed. When such a page is shown again, the lists load
 * from the start if one was saved in the meantime. Otherwise only the content of the rows is updated.
 */
export function useOwnLists() {
  const list = usePagination((body: ListRequest) => getMyShareListPage(body).then(summaries), {
    autoLoad: true,
    pageSize: 10,
    endsOn: 'total',
    rowKey: 'shareListId',
  })

  /** Opens the editor. Without an ID it creates a new list. */
  const edit = (id?: string) => nav.push('/pages/my/goods/bill-add', { id })

  let wasSaved = false
  function reload() {
    if (wasSaved) void list.refresh()
    else if (list.state.data.length) void list.updateRowsInPlace()
    wasSaved = false
  }
  onShow(reload)
  const page = usePage()
  // The user can return here while a list is still being saved.
  onScopeDispose(
    bus.on('user-content:changed', () => {
      wasSaved = true
      if (page.shown) reload()
    }),
  )

  /** Asks the user and then deletes the list. Resolves with false if they cancel. */
  async function remove({ shareListId }: ShareList): Promise<boolean> {
    if (!(await ask({ title: '温馨提示', content: '确定要删除该清单吗？', confirmText: '确认', cancelText: '取消' })))
      return false
    const isGone = async () => !(await getShareListDetail({ shareListId })).data
    await whileLoading(() => sendAndVerify(() => deleteShareList({ shareListId }), isGone), '删除中...')
    list.removeData(shareListId)
    toastDone('删除成功')
    return true
  }

  return { list, edit, remove }
}
