/*
 * Manages the records behind API keys and webhooks. Both live in one table, and `operationsFor`
 * builds the same set of operations for each, bound to an `apptype` and to the list that is
 * announced after a change. Secrets are sealed before they are stored, and `shown` opens them for
 * the answer. Adding, changing and removing each do their checks and their write in one
 * transaction.
 */
import { randomBytes } from 'node:crypto'
import { developerAppType, type DeveloperAppType, type Webhook } from '@/contract/developer'
import type { SettingList } from '@/contract/pushes'
import { ServiceError } from '@/contract/serviceError'
import type { Id } from '@/contract/sharedConfig'
import { answers } from '../../area'
import type { Desk, Office } from '../../office'
import { tellChanged } from '@/cloud/ground/settings/changedLists'
import type { DeveloperAppTable } from './schema'

type Fields = Partial<Pick<Webhook, 'appname' | 'openname' | 'state' | 'pushurl' | 'powerlist'>>

/** 32 characters. */
const drawKey = () => randomBytes(16).toString('hex')

/**
 * `secretOf` looks for the key under the same name, `appsecret`, so the two must change together.
 */
const drawSecret = ({ secrets }: Office) => secrets.seal({ appsecret: drawKey() })

export const secretOf = ({ secrets }: Pick<Office, 'secrets'>, { secret }: DeveloperAppTable): string =>
  secrets.open(secret).appsecret ?? ''

/** API keys and webhooks are the same records; each operation reaches those of its own type alone. */
function operationsFor(apptype: DeveloperAppType, listName: SettingList) {
  // Reads begin here, limited to one type. Updates and deletes go by `appid` alone, so they must
  // call `find` first; otherwise a webhook could be changed through the operations for API keys.
  const rows = ({ store }: Office) =>
    store.query.selectFrom('developer_apps').selectAll().where('apptype', '=', apptype)

  function shown(office: Office, row: DeveloperAppTable): Webhook {
    // Takes the sealed secret and the creation time out of the answer; the opened secret is added
    // in their place.
    const { secret: _, createtime: __, ...app } = row
    return { ...app, appsecret: secretOf(office, row) }
  }

  function find(office: Office, appid: Id): DeveloperAppTable {
    const row = office.store.first(rows(office).where('appid', '=', String(appid)))
    if (!row) throw new ServiceError('appid_error')
    return row
  }

  // Within a type, two records cannot have the same `powerlist`. Without one there is nothing to
  // check. `appid` leaves out the record being changed, so that it may keep its own.
  function demandFreeEvent(office: Office, powerlist = '', appid = ''): void {
    if (!powerlist) return
    const other = rows(office).where('powerlist', '=', powerlist).where('appid', '<>', appid)
    if (office.store.first(other)) throw new ServiceError('app_is_exist')
  }

  function change(desk: Desk, appid: Id, fields: Partial<DeveloperAppTable>): Webhook {
    const { store } = desk
    return store.write(() => {
      const before = find(desk, appid)
      demandFreeEvent(desk, fields.powerlist, before.appid)
      // Fields that are not given keep their stored values. As `after` is the whole row, the
      // answer needs no second read.
      const after = { ...before, ...fields }
      store.run(store.query.updateTable('developer_apps').set(after).where('appid', '=', before.appid))
      tellChanged(desk, listName)
      return shown(desk, after)
    })
  }

  return {
    list: (office: Office) =>
      office.store.all(rows(office).orderBy('createtime').orderBy('appid')).map((row) => shown(office, row)),

    add(desk: Desk, fields: Pick<Webhook, 'appname' | 'openname' | 'state'> & Fields): Webhook {
      const { store, clock } = desk
      // The order matters: `fields` may replace the two defaults above it, but not the id, type,
      // secret or time below it.
      const row: DeveloperAppTable = {
        pushurl: '',
        powerlist: '',
        ...fields,
        appid: drawKey(),
        apptype,
        secret: drawSecret(desk),
        createtime: clock.now().getTime(),
      }
      return store.write(() => {
        demandFreeEvent(desk, row.powerlist)
        store.run(store.query.insertInto('developer_apps').values(row))
        tellChanged(desk, listName)
        return shown(desk, row)
      })
    },

    // `void` drops the changed record, so this answer does not carry the secret; `resetSecret`
    // returns it, because the caller needs the new one.
    update: (desk: Desk, { appid, ...fields }: Fields & { appid: Id }) => void change(desk, appid, fields),

    resetSecret: (desk: Desk, { appid }: { appid: Id }) => change(desk, appid, { secret: drawSecret(desk) }),

    /** What is still to be delivered goes nowhere any more. */
    remove(desk: Desk, { appid }: { appid: Id }) {
      const { store } = desk
      store.write(() => {
        // `find` throws `appid_error` for an unknown id or one of the other type before anything
        // is deleted.
        store.run(store.query.deleteFrom('developer_apps').where('appid', '=', find(desk, appid).appid))
        tellChanged(desk, listName)
      })
    },
  }
}

const keys = operationsFor(developerAppType.apiKey, 'apiKeys')
const webhooks = operationsFor(developerAppType.webhook, 'webhooks')

export const developerOperations = [
  answers('hostApis', {
    apisList: keys.list,
    addAPIs: keys.add,
    updAPIs: keys.update,
    delAPIs: keys.remove,
    updAPIsSecret: keys.resetSecret,
  }),
  answers('hostWebhooks', {
    webhooksList: webhooks.list,
    addWebhook: webhooks.add,
    updWebhook: webhooks.update,
    delwebhook: webhooks.remove,
    updWebhookSecret: webhooks.resetSecret,
  }),
]
