import { publish } from '@/www/common/requests/api'
import * as bots from './bots'

/** The page that keeps group bots, as the host calls it by name. */
export const JSNoticeService = publish('JSNoticeService', {
  initListCallback: bots.initListCallback,
  notifyChannelAddCallback: bots.notifyChannelAddCallback,
  notifyChannelOpCallback: bots.notifyChannelOpCallback,
  notifychannelTestCallback: bots.notifychannelTestCallback,
})
