import { publish } from '@/www/common/requests/api'
import { addressAnswers } from './addresses'
import { ruleAnswers } from './rules'
import { visitorAnswers } from './visitors'

/** The page for protection against malicious visitors, as the host calls it by name. */
export const JSPreventMalicious = publish('JSPreventMalicious', {
  ...visitorAnswers,
  ...addressAnswers,
  ...ruleAnswers,
})
