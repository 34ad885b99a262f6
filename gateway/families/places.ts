import { cities, findPlaces, placeAt } from '../data/cities'
import { fail, family } from '../family'

/** The position of users who don't send theirs. */
const guess = { latitude: '30.274085', longitude: '120.155070' }

export default family({
  'GET /api/localLife/getCityList': () =>
    cities.map(({ latitude, longitude, ...city }, place) => ({
      ...city,
      id: place + 1,
      longitude: String(longitude),
      dimension: String(latitude),
    })),

  // This response has the region service's own format.
  'GET /api/lzv/common/region/info': ({ query }) => {
    if (Number.isNaN(Number(query.latitude || 0))) fail(400, '坐标有误')
    const position = { latitude: query.latitude || guess.latitude, longitude: query.longitude || guess.longitude }
    return Response.json({ code: 0, body: { ...position, ...placeAt(position) } })
  },
  'GET /api/lzv/common/region/search': ({ query: { keyword = '', city = '', count } }) =>
    findPlaces(keyword, city).slice(0, Number(count || 20)),
})
