import { bareCode, codeThenData } from '../answers'
import { later } from '../operation'

export const hostNotify = {
  notifyListByPage: later.sent('last', codeThenData()),
  notifyAdd: later.sent('JSNotice.notifyAddCallback', bareCode()),
  notifyDel: later.sent('JSNotice.notifyDelCallback', bareCode()),
  notifyBatchDel: later.sent('JSNotice.notifyBatchDelCallback', bareCode()),
}
