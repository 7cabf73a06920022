/*
 * Builds a sample WhatsApp template with its components and example values as JSON strings. It
 * reads the names already held for the account but stores nothing itself.
 */
import type { TemplateComponent } from '@/contract/whatsAppTemplates'
import type { Office } from '../../office'
import { templatesHeldFor, type HeldTemplate } from './whatsApp'

/**
 * The placeholders `name1` to `name3` in the body must match the keys of `example` below.
 */
const components: TemplateComponent[] = [
  { Type: 'HEADER', Format: 'TEXT', Text: 'Your order is on its way' },
  {
    Type: 'BODY',
    Text: 'Hello $(name1), your order $(name2) left our warehouse today.\nIt arrives within $(name3) days.',
  },
  { Type: 'FOOTER', Text: 'Reply to this message for help' },
  { Type: 'BUTTONS', Buttons: [{ Type: 'QUICK_REPLY', Text: 'Change address' }] },
]

/** A template that somebody wrote in the provider's own console, under a name that is free there. */
export function exampleTemplate(
  { store }: Office,
  openappid: string,
): Pick<HeldTemplate, 'openappid' | 'name' | 'category' | 'language' | 'components' | 'example'> {
  // The lowest free number wins: with `order_sent_1` and `order_sent_3` held, the loop stops at
  // `order_sent_2`.
  const names = new Set(templatesHeldFor(store, openappid).map(({ name }) => name))
  let number = 1
  while (names.has(`order_sent_${number}`)) number++
  return {
    openappid,
    name: `order_sent_${number}`,
    category: 'UTILITY',
    language: 'en',
    components: JSON.stringify(components),
    example: JSON.stringify({ name1: 'Omar', name2: 'QC-2048', name3: '5' }),
  }
}
