import { codeThenData, dataThenCode } from '../answers'
import { later } from '../operation'

export const hostDialogueRules = {
  dialogueRulesInit: later.sent('JSDialogueRules.initCallback', codeThenData()),
  dialogueRulesSaveSettings: later.sent('JSDialogueRules.saveCallback', dataThenCode()),
}
