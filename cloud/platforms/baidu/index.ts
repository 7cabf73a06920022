/*
 * Keeps consultation plans, each a name with a set of agent groups, and routes the conversations
 * of their channel to those groups. A plan's `siteid`, written as text, serves as the `appid` of
 * the visitors who come by it, and routing turns it back into a number to find the groups. Adding
 * and changing both end in `assign`, which replaces the links, tells the windows and builds the
 * answer. Each change runs inside one `store.write`, so a refusal halfway leaves the plans as they
 * were.
 */
import { MOST_PLANS, type BaiduPlan, type PlanGroup } from '@/contract/baiduPlans'
import { accessway } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import type { Id } from '@/contract/sharedConfig'
import { answers, type Area } from '../../area'
import type { Office } from '../../office'
import type { Store } from '@/cloud/ground/store/store'
import { baiduMigrations } from './schema'

/**
 * Ids only grow, so this order is that of creation, on which `newestPlan` relies when it takes the
 * last one.
 */
const plansOf = (store: Store): BaiduPlan[] =>
  store.statement('SELECT siteid, name AS url FROM baidu_plans ORDER BY siteid').all() as BaiduPlan[]

/** A deleted group leaves its plans, and a renamed one shows its new name. */
const groupsOf = (store: Store, siteid?: number): PlanGroup[] =>
  store
    .statement(
      `SELECT siteid, gid, name AS gname FROM baidu_plan_groups JOIN agent_groups ON id = gid
       WHERE ? IS NULL OR siteid = ? ORDER BY siteid, gid`,
    )
    .all(siteid ?? null, siteid ?? null) as PlanGroup[]

/** The plan by which the customers of the stand-in come, named as the account of any other channel. */
export function newestPlan(store: Store): { appid: string; appname: string } | undefined {
  const plan = plansOf(store).at(-1)
  // Nothing where there are no plans yet. Plan 7 gives the appid '7', which `wanted` reads as 7
  // again.
  return plan && { appid: String(plan.siteid), appname: plan.url }
}

/**
 * A plan counts as an account of its channel, so windows hear of it as a change of accounts.
 * Callers come here after their checks, so a refused change is not announced.
 */
function tellWindows(office: Office): void {
  office.changes.note(office, 'baiduPlans')
  office.hub.toEveryone('JSChannels.accountsChanged', accessway.bdbcp)
}

/**
 * Replaces all groups of a plan by those given. Call it inside a write: the old links are gone
 * before an unknown group is noticed, and only undoing the write brings them back.
 */
function assign(office: Office, siteid: number, groups: readonly { groupid: Id }[]) {
  const { store } = office
  const isGroup = store.statement('SELECT 1 FROM agent_groups WHERE id = ?')
  // A group named twice, say as 3 and as '3', becomes one link instead of breaking the primary
  // key.
  const add = store.statement('INSERT OR IGNORE INTO baidu_plan_groups VALUES (?, ?)')
  store.statement('DELETE FROM baidu_plan_groups WHERE siteid = ?').run(siteid)
  for (const { groupid } of groups) {
    if (!isGroup.get(Number(groupid))) throw new ServiceError('param_error')
    add.run(siteid, Number(groupid))
  }
  tellWindows(office)
  // The plan is surely found, as both callers have just inserted or updated its row in the same
  // write.
  return { site: plansOf(store).find((plan) => plan.siteid === siteid)!, groups: groupsOf(store, siteid) }
}

/** Consultation plans: which groups of agents serve the visitors of an ad platform's consultation tools. */
export const baidu: Area = {
  migrations: baiduMigrations,
  routing: {
    wanted({ store }, { accessway: channel, appid }) {
      if (channel !== accessway.bdbcp) return undefined
      const groups = groupsOf(store, Number(appid)).map(({ gid }) => gid)
      // Deleted groups are missing from the join, so a plan that has lost all of its groups states
      // no wish instead of asking for agents of an empty list.
      return groups.length ? { to: 'agents', groups } : undefined
    },
  },
  answers: [
    answers('hostBaiduBcp', {
      baidubcpInit: ({ store }) => ({ sites: plansOf(store), groups: groupsOf(store) }),

      addbcpinfo: (office, { url: name, grplist }) =>
        office.store.write(() => {
          const { store } = office
          // Counted within the write that inserts, so no other plan can slip in between. With 49
          // plans one more is taken, with 50 none.
          if (plansOf(store).length >= MOST_PLANS) throw new ServiceError('limit_error')
          // The plan's row comes first, because the links need its new id.
          return assign(office, store.run(store.query.insertInto('baidu_plans').values({ name })).id, grplist)
        }),

      editbcpinfo: (office, { siteid, url, grplist }) =>
        office.store.write(() => {
          const changed = office.store
            .statement('UPDATE baidu_plans SET name = ? WHERE siteid = ?')
            .run(url, siteid)
          // SQLite counts a matched row even when the name stays the same, so zero means that
          // there is no such plan.
          if (!changed.changes) throw new ServiceError('param_error')
          return assign(office, siteid, grplist)
        }),

      deletebcpinfo: (office, { siteid }) =>
        office.store.write(() => {
          // Links are removed explicitly, since SQLite cascades only on connections that enforce
          // foreign keys. They go first, as they refer to the plan.
          office.store.statement('DELETE FROM baidu_plan_groups WHERE siteid = ?').run(siteid)
          const gone = office.store.statement('DELETE FROM baidu_plans WHERE siteid = ?').run(siteid)
          if (!gone.changes) throw new ServiceError('param_error')
          tellWindows(office)
        }),
    }),
  ],
}
