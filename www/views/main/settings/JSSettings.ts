import { api, publish } from '@/www/common/requests/api'
import { JSChat } from '../chat/JSChat'
import { showErrorTip } from '@/www/shared/prompts'
import { settinginit } from './settinginit'

/** The settings centre as the host and other screens call it by name. */
export const JSSettings = publish('JSSettings', {
  /** The screen opens: the host answers at `ready`, and with it the menu begins. */
  init(): void {
    settinginit.clear()
    api.send('hostSettings', 'pageReady')
  },
  ready: (): void => settinginit.render(),

  setWindowLeft: settinginit.setWindowLeft,
  showErrorTip,
  httpPost: JSChat.httpPost,
})
