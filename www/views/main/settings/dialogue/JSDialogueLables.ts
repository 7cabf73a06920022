import { publish } from '@/www/common/requests/api'
import { delcallback, initCallback, saveCallback, seqCallback } from './labels'

/** The page that keeps conversation labels, as the host calls it by name. */
export const JSDialogueLables = publish('JSDialogueLables', {
  initCallback,
  saveCallback,
  delcallback,
  seqCallback,
})
