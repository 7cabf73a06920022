/*
 * Builds the menu of the settings centre and publishes it under the name `settinginit`. `getMenus`
 * puts the sections together from translated titles, permission codes and page addresses, mostly
 * through `group`. The navigator is handed the function itself, not its result, so the titles are
 * looked up whenever it calls `getMenus`, not while this module loads.
 */
import {
  IconAdjustmentsHorizontal,
  IconBell,
  IconBuilding,
  IconClipboardList,
  IconCode,
  IconFileText,
  IconMessage,
  IconShieldCheck,
  IconUsers,
} from '@tabler/icons-vue'
import type { Component } from 'vue'
import { Settings_MultiLang } from '@/www/i18n/main/settings'
import { publish } from '@/www/common/requests/api'
import { sectionNavigator, type SectionGroup } from '@/www/shared/sections/sectionNavigator'

const { getLngStr } = Settings_MultiLang
/**
 * Taken from the signature of `getLngStr`, so the keys a section may use follow the language table
 * without a list of their own here.
 */
type Title = Parameters<typeof getLngStr>[0]

/**
 * Turns 'account/roles' into 'views/main/settings/account/roles'. Entries are therefore written
 * relative to the settings folder, without a leading slash.
 */
const address = (page: string) => `views/main/settings/${page}`

/**
 * Makes a section with pages below it. `title` is a key that gets translated here, while the
 * titles in `entries` are finished texts; that is how 'API' and 'Webhook' can stand there without
 * a key. The pages keep the order in which they are given. A section that is itself a page, like
 * the one for notices, has an `href` in place of `child` and is written out in full.
 */
const group = (
  icon: string,
  symbol: Component,
  permission: string,
  title: Title,
  entries: [page: string, title: string][],
): SectionGroup => ({
  icon,
  symbol,
  permission,
  title: getLngStr(title),
  hide: false,
  child: entries.map(([page, name]) => ({ title: name, hide: false, href: address(page) })),
})

/** Every page of the settings centre. A new one is the file `<page>.screen.vue` under www/views/main/settings. */
const getMenus = (): SectionGroup[] => [
  group('accountIcon', IconBuilding, 'k50', 'menu_account', [
    ['account/company', getLngStr('menu_company')],
    ['account/cusGrouping', getLngStr('menu_cusGroup')],
    ['account/roles', getLngStr('menu_role')],
  ]),
  group('commonIcon', IconAdjustmentsHorizontal, 'k51', 'menu_common', [
    ['generalSettings/quickReply', getLngStr('menu_quickreply')],
    ['generalSettings/quickButton', getLngStr('menu_quickbutton')],
    ['generalSettings/infoDock', getLngStr('menu_infoDock')],
    ['generalSettings/noticeService', getLngStr('menu_noticeservice')],
  ]),
  group('dialogueIcon', IconMessage, 'k52', 'menu_dialogue', [
    ['dialogue/dialogueRules', getLngStr('menu_dialoguerules')],
    ['dialogue/distribution', getLngStr('menu_distribution')],
    ['dialogue/dialogueLables', getLngStr('menu_dialoguelables')],
    ['dialogue/consultingForm', getLngStr('menu_consform')],
    ['dialogue/messageSet', getLngStr('menu_messageset')],
    ['dialogue/evaluationService', getLngStr('menu_evaluation')],
    ['dialogue/customerQueue', getLngStr('menu_customerqueue')],
    ['dialogue/preventMalicious', getLngStr('menu_preventmalicious')],
    ['dialogue/sensitiveWord', getLngStr('menu_sensitiveword')],
    ['dialogue/extendFunction', getLngStr('menu_extendfunction')],
  ]),
  group('customerIcon', IconUsers, 'k53', 'menu_customer', [
    ['customer/field', getLngStr('menu_field')],
    ['customer/property', getLngStr('menu_property')],
    ['customer/clue', getLngStr('menu_clue')],
  ]),
  group('workOrderIcon', IconClipboardList, 'k54', 'menu_workerorder', [
    ['workOrder/woField', getLngStr('menu_wofield')],
    ['workOrder/woTemplate', getLngStr('menu_wotemplate')],
    ['workOrder/general', getLngStr('menu_wogeneral')],
  ]),
  group('developerIcon', IconCode, 'k55', 'menu_devlper', [
    ['developer/APIs', 'API'],
    ['developer/Webhooks', 'Webhook'],
  ]),
  group('securityIcon', IconShieldCheck, 'k56', 'menu_security', [
    ['security/loginRestrictions', getLngStr('menu_loginlimit')],
    ['security/whitelist', getLngStr('menu_domain')],
  ]),
  {
    icon: 'noticeIcon',
    symbol: IconBell,
    permission: 'k57',
    title: getLngStr('menu_notice'),
    hide: false,
    href: address('notice/notice'),
  },
  group('logIcon', IconFileText, 'k58', 'menu_log', [
    ['logs/loginLog', getLngStr('menu_loginlog')],
    ['logs/records', getLngStr('menu_records')],
  ]),
]

/** The menu of the settings centre. */
export const settinginit = publish('settinginit', sectionNavigator(getMenus))
