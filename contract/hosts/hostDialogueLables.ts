import { bareCode, codeThenData } from '../answers'
import { later } from '../operation'

export const hostDialogueLables = {
  sesstionTagsGetApi: later.sent('JSDialogueLables.initCallback', codeThenData()),
  sesstionTagsSetApi: later.sent('JSDialogueLables.*', bareCode()),
}
