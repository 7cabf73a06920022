import { errorCodeAndData } from '../answers'
import { later } from '../operation'

export const hostOperators = {
  operatorsReady: later.sent('last', errorCodeAndData()),
  oprsGetOperators: later.sent('last', errorCodeAndData()),
  oprsAddOperator: later.sent('last', errorCodeAndData()),
  oprsUpdateOperator: later.sent('last', errorCodeAndData()),
  oprsDelOperator: later.sent('last', errorCodeAndData()),
  oprsForceLogout: later.sent('last', errorCodeAndData()),
  oprsUpdatePwd: later.sent('last', errorCodeAndData()),
  oprsGetGroups: later.sent('last', errorCodeAndData()),
  oprsAddGroup: later.sent('last', errorCodeAndData()),
  oprsUpdateGroup: later.sent('last', errorCodeAndData()),
  oprsDelGroup: later.sent('last', errorCodeAndData()),
}
