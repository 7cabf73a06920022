import { isPhoneNumber, whatsAppProvider, type WhatsAppProvider } from '@/contract/whatsApp'
import { WhatsApp_MultiLang } from '@/www/i18n/main/channels/whatsapp'
import type { Refusal } from '@/www/shared/settings/editBlock'

const { getLngStr } = WhatsApp_MultiLang
type Text = Parameters<typeof getLngStr>[0]

/** What a provider asks for when a number is bound. */
export interface BindingField {
  name: string
  label: string
  most: number
  help?: string
  hint: string
  isSecret: boolean
}

interface Step {
  /** "{0}" is the link to the provider's console, "{1}" its name. */
  text: Text
  fields: readonly BindingField[]
}

export interface Provider {
  /** As its tab and its numbers show it. */
  name: string
  title: string
  console: string
  steps: readonly [first: Step, second: Step, third: Step]
  /** The path of the address to which it sends what customers write; nothing where it needs none. */
  webhook?: string
  /** Where that address belongs. */
  webhookNote: Text
}

const field = (name: string, label: string, most: number, help?: string): BindingField => ({
  name,
  label,
  most,
  help,
  hint: getLngStr('whatsapp_36', label, most),
  isSecret: ['accesskeysecret', 'apikey'].includes(name),
})
const phone = (): BindingField => ({
  ...field('appid', getLngStr('whatsapp_11'), 15, getLngStr('whatsapp_41')),
  hint: getLngStr('whatsapp_44'),
})

const providers: Record<WhatsAppProvider, () => Provider> = {
  [whatsAppProvider.chatApp]: () => ({
    name: 'ChatApp',
    title: getLngStr('whatsapp_58'),
    console: 'https://chatapp.console.aliyun.com',
    steps: [
      { text: 'whatsapp_45', fields: [] },
      {
        text: 'whatsapp_46',
        fields: [field('spaceid', getLngStr('whatsapp_15'), 50, getLngStr('whatsapp_40')), phone()],
      },
      {
        text: 'whatsapp_47',
        fields: [field('accesskeyid', 'AccessKeyId', 100), field('accesskeysecret', 'AccessKeySecret', 100)],
      },
    ],
    webhook: 'aliyunchatapp/auditwebhook',
    webhookNote: 'whatsapp_53',
  }),
  [whatsAppProvider.yCloud]: () => ({
    name: 'YCloud',
    title: 'YCloud',
    console: 'https://www.ycloud.com',
    steps: [
      { text: 'whatsapp_31', fields: [] },
      {
        text: 'whatsapp_48',
        fields: [phone(), account('wabaid', 'whatsapp_32'), account('wabaname', 'whatsapp_33')],
      },
      { text: 'whatsapp_49', fields: [field('apikey', 'API Key', 100)] },
    ],
    webhookNote: 'whatsapp_53',
  }),
  [whatsAppProvider.infobip]: () => ({
    name: 'Infobip',
    title: 'Infobip',
    console: 'https://www.infobip.com',
    steps: [
      { text: 'whatsapp_31', fields: [] },
      {
        text: 'whatsapp_50',
        fields: [phone(), field('appname', getLngStr('whatsapp_12'), 30, getLngStr('whatsapp_43'))],
      },
      {
        text: 'whatsapp_51',
        fields: [
          field('apikey', getLngStr('whatsapp_34'), 100),
          field('apihost', getLngStr('whatsapp_35'), 50),
        ],
      },
    ],
    webhook: 'infobip/webhook',
    webhookNote: 'whatsapp_54',
  }),
}

function account(name: string, label: Text): BindingField {
  const text = getLngStr(label)
  return field(name, text, 30, getLngStr('whatsapp_42', text))
}

export const providerOf = (platform: WhatsAppProvider): Provider => providers[platform]()

/** The providers that are offered; numbers of the others may be bound all the same. */
export const offeredProviders = [whatsAppProvider.chatApp] as const

/** What is typed into the fields of a provider, by their names. */
export type TypedBinding = Record<string, string>

/** The first field that can't be sent as it stands. */
export function refusalOf(platform: WhatsAppProvider, typed: TypedBinding): Refusal | undefined {
  for (const { name, label } of providerOf(platform).steps.flatMap(({ fields }) => fields)) {
    const value = typed[name]?.trim() ?? ''
    if (!value) return { field: name, text: getLngStr('whatsapp_37', label) }
    const isWhole = platform !== whatsAppProvider.yCloud || value.startsWith('+')
    if (name === 'appid' && !(isWhole && isPhoneNumber(value)))
      return { field: name, text: getLngStr('whatsapp_38') }
  }
  return undefined
}
