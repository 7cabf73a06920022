import { IconAddressBook, IconDeviceMobile, IconSend, IconTemplate } from '@tabler/icons-vue'
import type { Component } from 'vue'
import { WhatsApp_MultiLang } from '@/www/i18n/main/channels/whatsapp'
import { sectionNavigator, type SectionGroup } from '@/www/shared/sections/sectionNavigator'

const { getLngStr } = WhatsApp_MultiLang
const PAGES = 'views/main/channels/whatsApp/manager/'

type Text = Parameters<typeof getLngStr>[0]
type Entry = [page: string, title: Text, symbol: Component]

const group = (name: string, title: Text, ...entries: Entry[]): SectionGroup => ({
  icon: name,
  title: getLngStr(title),
  hide: false,
  child: entries.map(([page, text, symbol]) => ({
    title: getLngStr(text),
    hide: false,
    href: PAGES + page,
    symbol,
  })),
})

/** Every page of the channel; it is the file `<page>.screen.vue` under www/views/main/channels/whatsApp/manager. */
const getMenus = () => [
  group(
    'massSend',
    'whatsapp_4',
    ['massSend/message', 'whatsapp_5', IconSend],
    ['massSend/template', 'whatsapp_6', IconTemplate],
  ),
  group('contact', 'whatsapp_7', ['contact/contacts', 'whatsapp_8', IconAddressBook]),
  group('account', 'whatsapp_9', ['account/business', 'whatsapp_10', IconDeviceMobile]),
]

/** The menu of the channel; without a number none of the others has much to show. */
export const whatsAppInit = sectionNavigator(getMenus, `${PAGES}account/business`)
