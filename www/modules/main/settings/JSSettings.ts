import type { PushedTo } from '@/contract/pushes'
import { api, publish } from '@/www/modules/common/requests/api'
import { JSChat } from '../chat/JSChat'
import { showErrorTip } from '@/www/shared/prompts'
import { listChanged } from '@/www/shared/settings/changedLists'
import { settinginit } from './settinginit'
import { settingsSaved } from '@/www/shared/settings/savedElsewhere'

/** The settings centre as the host and other screens call it by name. */
export const JSSettings = publish('JSSettings', {
  /** The screen opens: the host answers at `ready`, and with it the menu begins. */
  init(): void {
    settinginit.clear()
    api.send('hostSettings', 'pageReady')
  },
  ready: (): void => settinginit.render(),
  listChanged,
  settingsSaved,

  setWindowLeft: settinginit.setWindowLeft,
  showErrorTip,
  httpPost: JSChat.httpPost,
}) satisfies PushedTo<'JSSettings'>
