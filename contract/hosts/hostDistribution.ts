import { codeAndFields, codeOnly } from '../answers'
import { later, sent } from '../operation'
import { savedSettings } from '../settingRecords'

export const hostDistribution = {
  distributionInit: later.sent('JSDistribution.initCallback', codeAndFields(1)),
  distributionSaveSettings: sent({
    callback: 'JSDistribution.saveCallback',
    takes: [savedSettings],
    answers: codeOnly(1),
  }),
  distributionUpdateOperatorSeq: later.sent('JSDistribution.updateOperatroSeqCallback', codeOnly(1)),
}
