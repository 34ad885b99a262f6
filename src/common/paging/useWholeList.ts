import { type PaginationOptions, usePagination } from './usePagination'

/** A list that loads with a single request, for `<ScrollList :list="list">`. It starts loading immediately. */
export const useWholeList = <Item>(
  load: () => Promise<Item[] | null | undefined>,
  options: Pick<PaginationOptions<object>, 'quietUpTo'> = {},
) =>
  usePagination(async () => ({ list: await load(), requestId: -1 }), {
    autoLoad: true,
    pageField: { requestId: 'requestId' },
    ...options,
  })
