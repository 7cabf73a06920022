import { publish } from '@/www/common/requests/api'
import { addbtnSuccess, editbtnSuccess } from './buttonDraft'
import { delbtnSuccess, loadquickbtnSuccess, swapSeqbtnSuccess } from './buttonList'

/**
 * The page that keeps quick buttons, as the host calls it by name. `buttonList.ts` holds what shows, `buttonDraft.ts` the
 * button that is written.
 */
export const JSQuickButton = publish('JSQuickButton', {
  loadquickbtnSuccess,
  addbtnSuccess,
  editbtnSuccess,
  delbtnSuccess,
  swapSeqbtnSuccess,
})
