import { bareCode, codeThenData, dataThenCode } from '../answers'
import { later } from '../operation'

export const hostBaiduBcp = {
  baidubcpInit: later.sent('JSBaidu.initCallback', codeThenData()),
  addbcpinfo: later.sent('JSBaidu.addbcpinfoCallback', dataThenCode()),
  editbcpinfo: later.sent('JSBaidu.editbcpinfoCallback', dataThenCode()),
  deletebcpinfo: later.sent('JSBaidu.deletebcpinfoCallback', bareCode()),
}
