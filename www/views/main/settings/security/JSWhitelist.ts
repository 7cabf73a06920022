import { publish } from '@/www/common/requests/api'
import { securitySettings } from './securitySettings'

const settings = securitySettings('JSWhitelist.whitelistCallback')

/** The page with the domains on which visitors may begin a conversation, as the host calls it by name. */
export const JSWhitelist = publish('JSWhitelist', { whitelistCallback: settings.arrive })

export const MOST_DOMAINS = 50
export const useWhitelist = () => settings.use()
