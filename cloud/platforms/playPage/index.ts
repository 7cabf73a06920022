import type { Area } from '../../area'
import { boundAccounts } from '@/cloud/channels/accounts/accounts'
import { jsonRoutes } from '@/cloud/ground/gate/requests'
import { ownerRoutes } from './ownerRoutes'
import { withKey } from './playKey'
import { whatsAppPlatformRoutes } from './whatsAppRoutes'

/** What the page `/platforms` asks, on which somebody plays customers, owners and providers. It takes a key. */
export const playPage: Area = {
  routes(http, office) {
    jsonRoutes(http, (scope) => {
      ownerRoutes(scope, office)
      whatsAppPlatformRoutes(scope, office)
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
