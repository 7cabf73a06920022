import { publish } from '@/www/modules/common/requests/api'
import { convertSecondsToTime } from '@/www/modules/common/util/duration'

/** What reports share with other pages, which call it by name. */
export const JSAnalysis = publish('JSAnalysis', { convertSecondsToTime })
