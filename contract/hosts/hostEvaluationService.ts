import { codeAndData } from '../answers'
import { later } from '../operation'

export const hostEvaluationService = {
  evaluationServiceInit: later.sent('JSEvaluationService.initCallback', codeAndData(1)),
  saveSystemSettings: later.called(codeAndData()),
}
