export * from './tabPagination'
export * from './usePagination'
