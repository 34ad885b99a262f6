import { hasSeveralSources } from '@/common/cloudDevice/flags'
import { nav } from '@/router'

/** The list of tasks that follow others, in the form that the user's devices know. */
export async function openFollowTasks(): Promise<void> {
  const several = await hasSeveralSources()
  void nav.push(several ? '/pages/my/cloud-billing/add-customGroup-edit-more' : '/pages/my/cloud-billing/add-customGroup-edit')
}

/** One of them, to change it. */
export async function openFollowTask({ id, groupId }: { id: number; groupId?: number }): Promise<void> {
  if (await hasSeveralSources()) void nav.push('/pages/my/cloud-billing/add-customGroups-more', { groupId: groupId ?? id })
  else void nav.push('/pages/my/cloud-billing/add-customGroups', { groupId: id })
}
