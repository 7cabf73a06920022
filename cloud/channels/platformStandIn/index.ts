import type { Area } from '../../area'
import { jsonRoutes } from '@/cloud/ground/gate/requests'
import { consentRoutes } from './consents'
import { platformMigrations } from './schema'
import { passLeadBack } from './shortVideos'

/** Stands in for the platforms, which can't be reached from here: what they hold and answer. */
export const platformStandIn: Area = {
  migrations: platformMigrations,
  records: { leadGiven: passLeadBack },
  routes: (http, office) => jsonRoutes(http, (scope) => consentRoutes(scope, office)),
}
