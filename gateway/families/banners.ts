import { regions } from '../data/banners'
import { family } from '../family'

export default family({
  'POST /api/mktPukBanner/queryBannerRegions': ({ body }) => regions[body.region] ?? [],
})
