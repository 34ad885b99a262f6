import { hasSeveralSources } from '@/common/cloudDevice/flags'
import { nav } from '@/router'

/**
 * Opens the list of follow tasks. There are two pages, one for each kind of task that the user's devices may support.
 */
export async function openFollowTasks(): Promise<void> {
  const several = await hasSeveralSources()
  void nav.push(
    several ? '/pages/my/cloud-billing/add-customGroup-edit-more' : '/pages/my/cloud-billing/add-customGroup-edit',
  )
}

/** Opens a follow task for editing. */
export async function openFollowTask({ id, groupId }: { id: number; groupId?: number }): Promise<void> {
  if (await hasSeveralSources())
    void nav.push('/pages/my/cloud-billing/add-customGroups-more', { groupId: groupId ?? id })
  else void nav.push('/pages/my/cloud-billing/add-customGroups', { groupId: id })
}
