import { randomBytes } from 'node:crypto'
import type { Selectable } from 'kysely'
import { accessway } from '@/contract/enums'
import { hubChannels, type ChannelAccount } from '@/contract/channelAccounts'
import { operationKind } from '@/contract/logs'
import { ServiceError } from '@/contract/serviceError'
import { recordOperation } from '@/cloud/company/facts/operations'
import type { Office } from '../../office'
import type { SecretFields } from '@/cloud/ground/secrets/secrets'
import type { Store } from '@/cloud/ground/store/store'
import type { ChannelAccountTable } from './schema'

type Row = Selectable<ChannelAccountTable>

/** An account with what its channel alone keeps; `office.secrets` opens or masks its secrets. */
export type StoredAccount<Details = object> = Omit<Row, 'details'> & { details: Details }

type Changes = Partial<Pick<Row, 'appname' | 'appavatar' | 'apptype' | 'openappid' | 'state'>> & {
  /** Only the fields that change. */
  details?: object
  secrets?: Partial<SecretFields>
}

export type NewAccount = Changes & Pick<Row, 'kind' | 'appid' | 'appname'>

const toAccount = <Details>(row: Row): StoredAccount<Details> => ({
  ...row,
  details: JSON.parse(row.details) as Details,
})

function rowOf(store: Store, kind: number, appid: string): Row | undefined {
  return store.statement('SELECT * FROM channel_accounts WHERE kind = ? AND appid = ?').get(kind, appid) as
    Row | undefined
}

/** What pickers offer: every bound account, or those of one channel. */
export const boundAccounts = (store: Store, kind?: number): ChannelAccount[] =>
  store
    .statement(
      `SELECT kind, appid, appname FROM bound_accounts ${kind === undefined ? '' : 'WHERE kind = ?'}
       ORDER BY kind, isdefault DESC, appname, appid`,
    )
    .all(...(kind === undefined ? [] : [kind])) as ChannelAccount[]

/** How many accounts of each channel of the hub are bound; none counts too, since the last one may just have gone. */
export function countAccounts(store: Store): { kind: number; count: number }[] {
  const bound = store.statement('SELECT count(*) FROM bound_accounts WHERE kind = ?').pluck()
  return hubChannels.map((kind) => ({ kind, count: bound.get(kind) as number }))
}

/** Of every kind that people type. */
const WITHOUT_BLANKS = `replace(replace(appname, ' ', ''), char(12288), '')`

/** A page of a channel's accounts whose name contains the text, the newest first. */
export function findAccounts<Details = object>(
  store: Store,
  kind: number,
  {
    name = '',
    page = 1,
    size,
    ignoresBlanks = false,
  }: { name?: string; page?: number; size: number; ignoresBlanks?: boolean },
): { count: number; list: StoredAccount<Details>[] } {
  const held = ignoresBlanks ? WITHOUT_BLANKS : 'appname'
  const wanted = ignoresBlanks ? name.replace(/\s/g, '') : name
  const found = `FROM bound_accounts WHERE kind = ? AND instr(lower(${held}), lower(?)) > 0`
  const { count } = store.statement(`SELECT count(*) AS count ${found}`).get(kind, wanted) as {
    count: number
  }
  const rows = store
    .statement(`SELECT * ${found} ORDER BY isdefault DESC, createtime DESC, appid LIMIT ? OFFSET ?`)
    .all(kind, wanted, size, (page - 1) * size) as Row[]
  return { count, list: rows.map((row) => toAccount<Details>(row)) }
}

/** The account, as long as it is bound. */
export function accountOf<Details = object>(
  store: Store,
  kind: number,
  appid: string,
): StoredAccount<Details> | undefined {
  const row = rowOf(store, kind, appid)
  return row?.binding === 'bound' ? toAccount(row) : undefined
}

export const isUnbound = (store: Store, kind: number, appid: string): boolean =>
  rowOf(store, kind, appid)?.binding === 'unbound'

/** The name of an account that is or was bound. */
export const knownName = (store: Store, kind: number, appid: string): string | undefined =>
  rowOf(store, kind, appid)?.appname

/** One whose binding waits for its second step, while its owner enters its keys on the platform. */
export function pendingAccountOf(store: Store, kind: number, appid: string): StoredAccount | undefined {
  const row = rowOf(store, kind, appid)
  return row?.binding === 'pending' ? toAccount(row) : undefined
}

/** The widget of visitors who come by no other. */
export const defaultWidget = (store: Store): Pick<Row, 'appid' | 'appname'> | undefined =>
  store.statement('SELECT appid, appname FROM channel_accounts WHERE isdefault = 1').get() as
    Pick<Row, 'appid' | 'appname'> | undefined

/** Belongs to the founding of a company. */
export function addDefaultWidget({ store, clock }: Office, appname: string): void {
  store.run(
    store.query.insertInto('channel_accounts').values({
      kind: accessway.web,
      appid: newAppid(),
      appname,
      isdefault: 1,
      binding: 'bound',
      createtime: clock.now().getTime(),
    }),
  )
}

/** Lists of the channel's accounts and the counts beside the channels follow. */
function tellWindows(office: Office, kind: number): void {
  office.changes.note(office, `accounts ${kind}`)
  office.hub.toEveryone('JSChannels.accountsChanged', kind)
}

/** For accounts that get their id here. */
export const newAppid = (): string => randomBytes(8).toString('hex')

/**
 * Binds an account for an agent, or for the service itself (0). One that was unbound comes back with all that belongs to it; one that is bound is
 * refused. Where a channel binds in two steps, the first leaves the account pending: nobody sees it until the second.
 */
export function bindAccount(
  office: Office,
  agentid: number,
  { kind, appid, secrets = {}, details, ...fields }: NewAccount,
  { isPending = false } = {},
): void {
  const { store, clock } = office
  store.write(() => {
    const known = rowOf(store, kind, appid)
    if (known?.binding === 'bound') throw new ServiceError('appid_error')
    const row = {
      ...fields,
      binding: isPending ? 'pending' : 'bound',
      createtime: clock.now().getTime(),
      details: JSON.stringify({ ...JSON.parse(known?.details ?? '{}'), ...details }),
      secrets: office.secrets.change('', secrets),
    } as const
    store.run(
      store.query
        .insertInto('channel_accounts')
        .values({ kind, appid, ...row })
        .onConflict((conflict) => conflict.columns(['kind', 'appid']).doUpdateSet(row)),
    )
    if (isPending) return
    // It may come back under another name.
    if (known) showName(office, { kind, appid, appname: fields.appname })
    tellWindows(office, kind)
    if (agentid) recordOperation(office, agentid, operationKind.addAccount, { name: fields.appname, kind })
  })
}

/** The second step for an account that the first left pending. */
export function finishBinding(
  office: Office,
  agentid: number,
  kind: number,
  appid: string,
  secrets: Partial<SecretFields> = {},
): void {
  const row = rowOf(office.store, kind, appid)
  if (row?.binding !== 'pending') throw new ServiceError('appid_error')
  const { appname } = row
  bindAccount(office, agentid, {
    kind,
    appid,
    appname,
    secrets: { ...office.secrets.open(row.secrets), ...secrets },
  })
}

/** Changes a bound account; conversations show its new name at once. */
export function changeAccount(
  office: Office,
  kind: number,
  appid: string,
  { details, secrets, ...fields }: Changes,
): void {
  const { store } = office
  const { query } = store
  store.write(() => {
    const row = rowOf(store, kind, appid)
    if (row?.binding !== 'bound') throw new ServiceError('appid_error')
    const changes = {
      ...fields,
      details: JSON.stringify({ ...JSON.parse(row.details), ...details }),
      secrets: secrets ? office.secrets.change(row.secrets, secrets) : row.secrets,
    }
    store.run(
      query.updateTable('channel_accounts').set(changes).where('kind', '=', kind).where('appid', '=', appid),
    )
    tellWindows(office, kind)
    const { appname } = fields
    if (appname !== undefined) showName(office, { kind, appid, appname })
  })
}

/** Its customers and their conversations are told by the account's name. */
function showName({ store, chat }: Office, { kind, appid, appname }: ChannelAccount): void {
  store
    .statement('UPDATE visitors SET appname = ? WHERE accessway = ? AND appid = ? AND appname <> ?')
    .run(appname, kind, appid, appname)
  for (const session of chat.live.all()) {
    if (session.accessway !== kind || session.appid !== appid || session.appname === appname) continue
    chat.live.changeVisitor(session, { appname })
    chat.sync.visitorChanged(session)
  }
}

/** Ends the binding: the account's secrets go, all else waits out of sight and out of force for its return. */
export function unbindAccount(office: Office, agentid: number, kind: number, appid: string): void {
  const { store } = office
  store.write(() => {
    const row = rowOf(store, kind, appid)
    if (row?.binding !== 'bound' || row.isdefault) throw new ServiceError('appid_error')
    store
      .statement(`UPDATE channel_accounts SET binding = 'unbound', secrets = '' WHERE kind = ? AND appid = ?`)
      .run(kind, appid)
    tellWindows(office, kind)
    recordOperation(office, agentid, operationKind.removeAccount, { name: row.appname, kind })
    office.events.tell('accountUnbound', { kind, appid })
  })
}
