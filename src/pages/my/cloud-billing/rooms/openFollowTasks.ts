import { hasSeveralSources } from '@/common/cloudDevice/flags'
import { nav } from '@/router'
import { severalSources, singleSource } from './followTasks'

/**
 * Opens the list of follow tasks. There are two pages, one for each kind of task that the user's devices may support.
 */
export async function openFollowTasks(): Promise<void> {
  const { listPage } = (await hasSeveralSources()) ? severalSources : singleSource
  void nav.push(listPage)
}

/** Opens a follow task for editing. */
export async function openFollowTask({ id, groupId }: { id: number; groupId?: number }): Promise<void> {
  if (await hasSeveralSources()) void nav.push(severalSources.editorPage, { groupId: groupId ?? id })
  else void nav.push(singleSource.editorPage, { groupId: id })
}
