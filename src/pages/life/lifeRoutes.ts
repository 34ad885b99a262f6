import type { PagePath } from '@/router/pageTable'

/** The life pages that operators configure. `getConfig` takes one of these routes. */
export const lifeRouteMtTakeout: PagePath = '/pages/life/mt-takeout'
export const lifeRouteElm: PagePath = '/pages/life/elm'
export const lifeRouteTravel: PagePath = '/pages/life/travel'
export const lifeRouteFz: PagePath = '/pages/life/fz'
export const lifeRouteMtHotel: PagePath = '/pages/life/mt-hotel'
