import { publish } from '@/www/common/requests/api'
import { addOrUpdateCallback, delOprCallBack, offOprCallBack } from './agents'
import { delGroupCallBack, operateGrpCallBack } from './groups'
import { ready, reloadOperatorCallback, reloadOperatorGroupCallback } from './staff'

/**
 * The page that keeps agents and their groups, as the host calls it by name. `staff.ts` holds what shows, `agents.ts` and
 * `groups.ts` save.
 */
export const JSCusGrouping = publish('JSCusGrouping', {
  ready,
  reloadOperatorCallback,
  reloadOperatorGroupCallback,
  addOrUpdateCallback,
  delOprCallBack,
  offOprCallBack,
  operateGrpCallBack,
  delGroupCallBack,
})
