import type { By } from '@/cloud/conversations/chat/acts/by'

interface OfCustomer {
  visitorid: string
  by: By
}

export interface CustomerEvents {
  customerAdded: OfCustomer
  /** `fields`: what was changed of the record. */
  customerChanged: OfCustomer & { fields: string[] }
  /** The record is gone with the name and the tags; the visitor and the conversations stay. */
  customerDeleted: OfCustomer
  customerTagged: OfCustomer & { tagid: number; isOn: boolean }
  /** Their keys stand for nothing that was asked before: the next new field gets the key of one. */
  fieldsLost: { fields: readonly string[] }
  /**
   * The company knows from now on how to reach the visitor; `field` is empty when they filled in a form, and `isTyped` tells that an
   * agent has entered it.
   */
  leadGiven: OfCustomer & { field: string; isTyped: boolean }
}
