import { welcomeCustomer } from '../autoReplies/welcoming'
import type { Office } from '../../office'
import { comeByLink } from './links'

/** A customer opens the chat of WeChat's customer service, by one of its links or otherwise. */
export function enterChat(office: Office, visitorid: string, link?: string): void {
  office.store.write(() => {
    if (link) comeByLink(office, visitorid, link)
    welcomeCustomer(office, visitorid)
  })
}
