/*
 * Gives the counted people and tag uses the field names of the contract. The customer report makes
 * one `wanted` from the query and uses it for the days and for the accounts, so both cover the
 * same conversations. The bound accounts are added whatever the query narrows to.
 */
import type {
  AccountPeople,
  CustomerQuery,
  CustomerReport,
  PeopleReceived,
} from '@/contract/reports/customers'
import type { CustomerTagQuery, CustomerTagRow } from '@/contract/reports/customerTags'
import { boundAccounts } from '@/cloud/channels/accounts/accounts'
import { customerTagUses } from '@/cloud/conversations/figures/acts'
import { peopleByAccount, peopleTrend, type People } from '@/cloud/conversations/figures/people'
import { periodOf } from '@/cloud/conversations/figures/wanted'
import type { Store } from '@/cloud/ground/store/store'
import { wantedBy } from './query'

const peopleIn = (counted: People): PeopleReceived => ({
  chatnum: counted.received,
  newvisitor: counted.newVisitors,
  newcustomer: counted.newCustomers,
  oldvisitor: counted.oldVisitors,
  oldcustomer: counted.oldCustomers,
})

/** The accounts of each channel together, those of the busiest first. */
function byChannel(accounts: readonly AccountPeople[]): AccountPeople[] {
  // Channels are ranked by their sum: accounts with 3 and 2 of one channel stand before a single
  // one with 4 elsewhere. Equal sums fall back to the channel number, so that two channels never
  // mix. Within a channel the stable sort keeps the order that came in.
  const sizes = new Map<number, number>()
  for (const { accessway, chatnum } of accounts) sizes.set(accessway, (sizes.get(accessway) ?? 0) + chatnum)
  const sizeOf = ({ accessway }: AccountPeople) => sizes.get(accessway)!
  return accounts.toSorted((one, other) => sizeOf(other) - sizeOf(one) || one.accessway - other.accessway)
}

/** Who was received, day by day and by each account. */
export function customerReport(store: Store, query: CustomerQuery): CustomerReport {
  const wanted = wantedBy(query)
  const accounts = peopleByAccount(store, wanted).map(({ accessway, appid, appname, ...counted }) => ({
    accessway,
    appid,
    appname,
    ...peopleIn(counted),
  }))
  return {
    list: peopleTrend(store, wanted, 'day').map(({ time, ...counted }) => ({
      time,
      ...peopleIn(counted),
    })),
    list2: byChannel(accounts),
    thirds: boundAccounts(store),
  }
}

/**
 * Only the period of the query counts here; no chips are applied.
 */
export const customerTagReport = (store: Store, query: CustomerTagQuery): CustomerTagRow[] =>
  customerTagUses(store, periodOf(query)).map(({ id, name, color, uses }) => ({
    id,
    tagname: name,
    background: color,
    tags_num: uses,
  }))
