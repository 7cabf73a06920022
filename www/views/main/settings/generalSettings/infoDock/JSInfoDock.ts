import { publish } from '@/www/common/requests/api'
import { initCallback } from './dock'

/** The page that docks other systems, as the host calls it by name. */
export const JSInfoDock = publish('JSInfoDock', { initCallback })
