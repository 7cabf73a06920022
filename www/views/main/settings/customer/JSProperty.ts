import { publish } from '@/www/common/requests/api'
import { addOrUpdateTag, addOrUpdateTagGroup, callbacks, getTagAndGroup, ready } from './tagGroups'

/** The page that keeps customer tags, as the host calls it by name. */
export const JSProperty = publish('JSProperty', {
  ...callbacks,
  ready,
  getTagAndGroup,
  addOrUpdateTagGroup,
  addOrUpdateTag,
})
