import { codeAndFields, codeOnly } from '../answers'
import { later } from '../operation'

export const hostDistribution = {
  distributionInit: later.sent('JSDistribution.initCallback', codeAndFields(1)),
  distributionSaveSettings: later.sent('JSDistribution.saveCallback', codeOnly(1)),
  distributionUpdateOperatorSeq: later.sent('JSDistribution.updateOperatroSeqCallback', codeOnly(1)),
}
