import type { Area } from '../area'
import { boundAccounts } from '../channels/accounts'
import { jsonRoutes } from '../gate/requests'
import { consentRoutes } from './consents'
import { ownerRoutes } from '../platformPage/ownerRoutes'
import { withKey } from '../platformPage/playKey'
import { platformMigrations } from './schema'
import { passLeadBack } from './shortVideos'

/** Stands in for the platforms, which can't be reached from here; `/platforms` is their page, which takes a key. */
export const platforms: Area = {
  migrations: platformMigrations,
  records: { leadGiven: passLeadBack },
  routes(http, office) {
    jsonRoutes(http, (scope) => {
      consentRoutes(scope, office)
      ownerRoutes(scope, office)
    })
    // Whoever plays a customer chooses to which account of the company they write.
    http.get<{ Params: { channel: string } }>(
      '/platforms/accounts/:channel',
      withKey(office),
      async ({ params: { channel } }) =>
        boundAccounts(office.store, Number(channel) || 0).map(({ appid, appname }) => ({ appid, appname })),
    )
  },
}
