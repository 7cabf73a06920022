import type { Store } from '@/cloud/ground/store/store'

/** The number by which the company signs in and platforms address it. */
export const accountNumber = (store: Store): number =>
  store.first(store.query.selectFrom('company').select('accountid'))!.accountid
