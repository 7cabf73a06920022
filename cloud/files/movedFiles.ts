/*
 * Points stored file addresses at the service's present address when it differs from the one noted
 * at an earlier start. The note gives the old prefix, each listed column has that prefix replaced,
 * and the new address is noted for the next start, all within one `store.write` call. A start at
 * the same address changes nothing.
 */
import type { Office } from '../office'
import { readNote, writeNote } from '../settings/records'

const NAME = 'serviceaddress'

/** Records that name files by their whole address, since they travel as they are stored. */
const places = [
  ['messages', 'content'],
  ['messages', 'avatar'],
  ['agents', 'avatar'],
  ['robots', 'avatar'],
  ['channel_accounts', 'appavatar'],
  ['channel_accounts', 'details'],
  ['official_staff', 'picture'],
  ['leave_entries', 'content'],
  ['marketing_cards', 'content'],
  ['platform_cards', 'content'],
  ['campaigns', 'appearance'],
  ['materials', 'url'],
  ['materials', 'thumburl'],
  ['materials', 'content'],
  ['article_sets', 'content'],
  ['wechat_articles', 'content'],
  ['messenger_notifications', 'record'],
  ['messenger_templates', 'content'],
  ['work_orders', 'attachment'],
  ['work_orders', 'extra'],
  ['work_order_messages', 'content'],
  ['auto_replies', 'content'],
  ['official_menus', 'models'],
  ['service_cards', 'avatar'],
  ['service_links', 'open_kfavatar'],
  ['replies', 'content'],
  ['replies', 'buttons'],
  ['quick_buttons', 'content'],
  ['faqs', 'answer'],
  ['system_settings', 'paramvalue'],
  ['mass_sends', 'content'],
  ['whatsapp_templates', 'components'],
  ['whatsapp_templates', 'example'],
  ['platform_templates', 'components'],
  ['platform_templates', 'example'],
] as const

/** After a start at another address, what was stored leads to the files there. */
export function followAddress({ store, address }: Office): void {
  const before = readNote(store, NAME)
  if (before === address) return
  store.write(() => {
    // Without a noted address there is no old prefix to look for, so the loop runs over an empty
    // list and just the note is written.
    for (const [table, column] of before ? places : []) {
      store
        .statement(`UPDATE ${table} SET ${column} = replace(${column}, ?, ?) WHERE ${column} LIKE ?`)
        .run(`${before}files/`, `${address}files/`, `%${before}files/%`)
    }
    // This comes after the updates because the note is what tells the old prefix. Once it holds
    // the present address, the next start returns early and would leave any column that was not
    // yet rewritten.
    writeNote(store, NAME, address)
  })
}
