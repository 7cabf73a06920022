import { publish } from '@/www/common/requests/api'
import { convertSecondsToTime } from '@/www/common/util/duration'

/** What reports share with other pages, which call it by name. */
export const JSAnalysis = publish('JSAnalysis', { convertSecondsToTime })
