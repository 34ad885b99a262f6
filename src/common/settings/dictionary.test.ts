import { expect, it, vi } from 'vitest'
import { listByType } from '@/common/service/systemParam'
import { loadDict } from './dictionary'

vi.mock('@/common/service/systemParam', () => ({ listByType: vi.fn() }))

it('requests each type once, and returns the cached entries when a forced reload fails', async () => {
  const answer = vi.mocked(listByType)
  const entries = [{ itemValue: 1, itemLabel: '全部' }]
  answer.mockResolvedValue({ data: entries })
  expect(await Promise.all([loadDict('Tabs'), loadDict('Tabs')])).toEqual([entries, entries])
  await loadDict('Tabs')
  expect(answer).toHaveBeenCalledTimes(1)

  answer.mockRejectedValue({ code: 500 })
  expect(await loadDict('Tabs', { force: true })).toEqual(entries)
  await expect(loadDict('Unknown')).rejects.toEqual({ code: 500 })

  answer.mockResolvedValue({ data: null as never })
  expect(await loadDict('Unknown')).toEqual([])
})
