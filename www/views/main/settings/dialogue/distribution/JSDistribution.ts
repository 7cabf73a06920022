import { publish } from '@/www/common/requests/api'
import { initCallback, saveCallback, updateOperatroSeqCallback } from './distribution'

/** The page for the distribution of conversations, as the host calls it by name. */
export const JSDistribution = publish('JSDistribution', {
  initCallback,
  saveCallback,
  updateOperatroSeqCallback,
})
