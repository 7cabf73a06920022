/*
 * Reads and changes web widgets, which are stored as bound accounts with their settings as one
 * JSON text. Reading completes that text for the widget's type, so a widget without saved settings
 * gives a whole set too. Saving checks the type and the text, then goes through `change`, which
 * stores the account and tells of it.
 */
import { accessway } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import type { Widget, WidgetSettings, WidgetType } from '@/contract/widgets'
import { accountOf, changeAccount, type StoredAccount } from '@/cloud/channels/accounts/accounts'
import type { Office } from '../../office'
import type { Store } from '@/cloud/ground/store/store'
import { companyOf } from '@/cloud/company/profile/shown'
import { companyNumber } from './entrances'
import { isRecordText, wholeSettings } from './settings'

export interface WidgetDetails {
  /** As the pages saved it: what one of them doesn't know survives. */
  settings?: string
}

/** The default one first, the others as they were made. */
export const listWidgets = (store: Store, apptype?: WidgetType): Widget[] =>
  store
    .statement(
      `SELECT appid, appname, apptype, state, isdefault FROM bound_accounts
       WHERE kind = ${accessway.web} AND (? IS NULL OR apptype = ?) ORDER BY isdefault DESC, createtime, appid`,
    )
    .all(apptype ?? null, apptype ?? null) as Widget[]

/**
 * Throws `appid_error` for an unknown widget, so callers needn't check for a missing one.
 */
function widgetOf(store: Store, appid: string): StoredAccount<WidgetDetails> {
  const widget = accountOf<WidgetDetails>(store, accessway.web, appid)
  if (!widget) throw new ServiceError('appid_error')
  return widget
}

export function readSettings(office: Office, appid: string): WidgetSettings {
  const { details, ...widget } = widgetOf(office.store, appid)
  const apptype = widget.apptype as WidgetType
  const settings = wholeSettings(details.settings, apptype, companyOf(office))
  return {
    appid,
    appname: widget.appname,
    apptype,
    settings: JSON.stringify(settings),
    companytel: companyNumber(office),
  }
}

/** Changes a widget; the open pages of its visitors follow. */
export function change(office: Office, appid: string, changes: Parameters<typeof changeAccount>[3]): void {
  // The account is changed first: if that throws, no page is told of a change that wasn't made.
  office.store.write(() => {
    changeAccount(office, accessway.web, appid, changes)
    office.events.tell('widgetChanged', { appid })
  })
}

export function saveSettings(
  office: Office,
  { appid, apptype, settings }: Pick<WidgetSettings, 'appid' | 'apptype' | 'settings'>,
): void {
  // Settings are completed by type on reading, so a save under another type is refused. An unknown
  // `appid` fails earlier, with `appid_error`.
  if (widgetOf(office.store, appid).apptype !== apptype || !isRecordText(settings))
    throw new ServiceError('param_error')
  change(office, appid, { details: { settings } })
}
