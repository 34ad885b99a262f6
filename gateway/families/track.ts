import { family, forUser } from '../family'

/** Reports are accepted and forgotten. */
export default family({
  'POST /api/track/report': () => null,
  // 1: no further signs of life are wanted.
  'POST /api/user/appLogin/report': forUser(() => ({ isEffective: 1 })),
})
