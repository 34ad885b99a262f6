import { type TrackReport, trackReports, usageReports } from '../data/reports'
import { family, forUser } from '../family'

/** The page /sample/reports shows these reports. */
export default family({
  'POST /api/track/report': ({ body, headers }) => {
    trackReports().push({ report: body as TrackReport, headers })
  },
  // With `isEffective: 0`, the gateway requests heartbeats.
  'POST /api/user/appLogin/report': forUser(({ body }) => {
    usageReports().push({ eventType: body.eventType, sessionId: body.sessionId, eventId: body.eventId, ts: Date.now() })
    return { isEffective: 0 }
  }),
})
