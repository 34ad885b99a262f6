import { type PaginationOptions, usePagination } from './usePagination'

/** A list that comes in one piece, for `<ScrollList :list="list">`. It loads at once. */
export const useWholeList = <Item>(
  load: () => Promise<Item[] | null | undefined>,
  options: Pick<PaginationOptions<object>, 'quietUpTo'> = {},
) =>
  usePagination(async () => ({ list: await load(), requestId: -1 }), {
    autoLoad: true,
    pageField: { requestId: 'requestId' },
    ...options,
  })
