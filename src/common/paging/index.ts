export * from './tabPagination'
export * from './usePagination'
export * from './useWholeList'
