import { randomBytes } from 'node:crypto'
import { numberState, type NumberHealth } from '@/contract/whatsApp'
import { reviewOf } from '@/contract/whatsAppTemplates'
import type { Office } from '../../office'
import type { Store } from '@/cloud/ground/store/store'
import type { PlatformTemplateTable } from '@/cloud/platforms/whatsApp/schema'

// The far side of WhatsApp: what its provider holds of numbers and templates, and whom a message reaches.

export type HeldTemplate = PlatformTemplateTable
type Submitted = Pick<HeldTemplate, 'components' | 'example'>

export function numberHealth(store: Store, appid: string): NumberHealth {
  const known = store.statement('SELECT state, errmsg FROM platform_numbers WHERE appid = ?').get(appid)
  return (known as NumberHealth | undefined) ?? { state: numberState.available, errmsg: '' }
}

export function setNumberHealth(store: Store, appid: string, { state, errmsg }: NumberHealth): void {
  store.statement('INSERT OR REPLACE INTO platform_numbers VALUES (?, ?, ?)').run(appid, state, errmsg)
}

/** What the provider tells of a number that is being bound. It takes any: nobody can check credentials here. */
export function heldNumber({ store, clock }: Office, appid: string): NumberHealth & { expireddate: number } {
  const inAYear = clock.now()
  inAYear.setFullYear(inAYear.getFullYear() + 1)
  return { ...numberHealth(store, appid), expireddate: inAYear.getTime() }
}

/** Why no message reaches the customer with that number; empty where they can be reached. */
export function whyUnreachable(store: Store, phone: string): string {
  const customer = store.statement('SELECT reason FROM platform_customers WHERE phone = ?').get(phone)
  return (customer as { reason: string } | undefined)?.reason ?? ''
}

/** Why the provider doesn't bring a template to a customer; empty where it does. */
export function whyRefused(
  store: Store,
  { appid, phone, code }: { appid: string; phone: string; code: string },
): string {
  const { state, errmsg } = numberHealth(store, appid)
  if (state === numberState.blocked) return errmsg || 'The business number is blocked.'
  const status = store.statement('SELECT status FROM platform_templates WHERE code = ?').pluck().get(code)
  if (reviewOf(String(status)) !== 'pass') return 'The template is not approved.'
  return whyUnreachable(store, phone)
}

export function setUnreachable(store: Store, phone: string, reason: string): void {
  if (reason) store.statement('INSERT OR REPLACE INTO platform_customers VALUES (?, ?)').run(phone, reason)
  else store.statement('DELETE FROM platform_customers WHERE phone = ?').run(phone)
}

export const countUnreachable = (store: Store): number =>
  store.statement('SELECT count(*) FROM platform_customers').pluck().get() as number

/** Hands a new template in for review; gives the code under which the provider keeps it. */
export function submitTemplate(
  { store, clock }: Office,
  template: Submitted & Pick<HeldTemplate, 'openappid' | 'name' | 'category' | 'language'>,
  status = 'PENDING',
): string {
  const code = randomBytes(8).toString('hex').toUpperCase()
  store.run(
    store.query
      .insertInto('platform_templates')
      .values({ ...template, code, status, reason: '', createtime: clock.now().getTime() }),
  )
  return code
}

/** Hands a template in once more; its review begins anew. */
export function resubmitTemplate(store: Store, code: string, { components, example }: Submitted): void {
  store
    .statement(
      `UPDATE platform_templates SET components = ?, example = ?, status = 'PENDING', reason = '' WHERE code = ?`,
    )
    .run(components, example, code)
}

export function reviewTemplate(
  store: Store,
  code: string,
  { status, reason }: Pick<HeldTemplate, 'status' | 'reason'>,
): void {
  store
    .statement('UPDATE platform_templates SET status = ?, reason = ? WHERE code = ?')
    .run(status, reason, code)
}

export function removeTemplate(store: Store, code: string): void {
  store.statement('DELETE FROM platform_templates WHERE code = ?').run(code)
}

export const templatesHeldFor = (store: Store, openappid: string): HeldTemplate[] =>
  store
    .statement('SELECT * FROM platform_templates WHERE openappid = ? ORDER BY createtime DESC, code')
    .all(openappid) as HeldTemplate[]
