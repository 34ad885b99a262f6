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
import { ask, nav, onShow, toastDone } from '@/router'
import type { ShareList } from '@/store/modules/shareList'
import { normalizeShareListSummary } from './shareListRecords'

type ListsAnswer = { data: (ListAnswer<ShareListRecord> & { total?: number }) | null }

const summaries = ({ data }: ListsAnswer) => ({
  list: (data?.resultList ?? []).flatMap((record) => normalizeShareListSummary(record) ?? []),
  total: data?.totalCount ?? data?.total,
})

export const officialLists = (body: ListRequest) => getOfficialShareListPage(body).then(summaries)

/** The user's lists, for the pages on which he changes them. Back from the editor they are loaded anew, else only what they say. */
export function useOwnLists() {
  const list = usePagination((body: ListRequest) => getMyShareListPage(body).then(summaries), {
    autoLoad: true,
    pageSize: 10,
    endsOn: 'total',
    rowKey: 'shareListId',
  })

  let wasEdited = false
  /** Without an id a new one is made. */
  function edit(id?: string) {
    wasEdited = true
    return nav.push('/pages/my/goods/bill-add', { id })
  }
  onShow(() => {
    if (wasEdited) void list.refresh()
    else if (list.state.data.length) void list.renewRows()
    wasEdited = false
  })

  /** Asks first. Answers whether the list is gone. */
  async function remove({ shareListId }: ShareList): Promise<boolean> {
    if (!(await ask({ title: '温馨提示', content: '确定要删除该清单吗？', confirmText: '确认', cancelText: '取消' }))) return false
    const isGone = async () => !(await getShareListDetail({ shareListId })).data
    await whileLoading(() => sureOf(deleteShareList({ shareListId }), isGone), '删除中...')
    list.removeData(shareListId, 'shareListId')
    toastDone('删除成功')
    return true
  }

  return { list, edit, remove }
}
