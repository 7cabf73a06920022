import { computed, ref, shallowRef, watch } from 'vue'
import {
  menuKind,
  menuMessage,
  type MenuItem,
  type MenuKind,
  type MenuMessage,
  type SelfMenuSettings,
} from '@/contract/selfMenu'
import type { MenuButton } from '@/contract/visitorLink'
import { jsonRecord } from '@/contract/storedText'
import type { AppearanceSettings } from '@/contract/widgets'
import { Main_MultiLang } from '@/www/i18n/main'
import { Settings_Web_MultiLang } from '@/www/i18n/main/channels/web'
import { isEmpty } from '@/www/common/util/values'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { widgetLanguageNames } from './languages'
import { wrongIn } from './menuRules'
import { useWidgetDraft } from './widgetDraft'

const { getLngStr } = Settings_Web_MultiLang

export const MOST_ITEMS = 8

/** By language; the lists of those that weren't opened are as they were stored. */
type Menus = Record<string, MenuItem[]>

/** The menus of a widget, of which the page shows one language at a time. */
export function useSelfMenu() {
  const menus = ref<Menus>({})
  const language = ref('default')
  /** What can't be saved as it is. */
  const refused = shallowRef<MenuItem>()

  /** Opens the menu of a language; a new one begins without items. */
  function show(key: string): void {
    menus.value[key] = readItems(menus.value[key])
    language.value = key
  }

  function remove(key: string): void {
    if (language.value === key) show('default')
    delete menus.value[key]
  }

  const items = computed({
    get: () => menus.value[language.value]!,
    set: (items) => (menus.value[language.value] = items),
  })

  const draft = useWidgetDraft<SelfMenuSettings & AppearanceSettings>({
    most: MOST_ITEMS,
    prepare(settings) {
      // What was saved here stays as it stands, with its fields in their places.
      if (!menus.value.default || settings.smitems !== stored(menus.value)) {
        menus.value = jsonRecord(settings.smitems) as Menus
        show(Object.hasOwn(menus.value, language.value) ? language.value : 'default')
      }
      settings.smitems = JSON.stringify(menus.value)
    },
    check(settings) {
      if (isEmpty(settings.smvisible)) settings.smvisible = 1
      refused.value = undefined
      const refusal = refuseFirst()
      if (!refusal) settings.smitems = stored(menus.value)
      return refusal
    },
  })
  watch(menus, () => (draft.settings.smitems = JSON.stringify(menus.value)), { deep: true, flush: 'sync' })

  /** Shows the first item of all languages that visitors couldn't use. */
  function refuseFirst(): Refusal | undefined {
    for (const [key, items] of Object.entries(menus.value)) {
      if (!Array.isArray(items)) continue
      const place = items.findIndex(wrongIn)
      if (place < 0) continue
      const wrong = wrongIn(items[place]!)!
      if (key !== language.value) show(key)
      refused.value = menus.value[key]![place]
      const field = wrong === 'selfmenu_31' ? 'name' : 'content'
      return { field: `${key}.${place}.${field}`, text: getLngStr(wrong, nameOf(key), place + 1) }
    }
    return undefined
  }

  /** The open menu as visitors will see it. */
  const buttons = computed(() => items.value.map(buttonOf))

  return { draft, menus, language, items, refused, buttons, show, remove }
}

const nameOf = (key: string) =>
  key === 'default'
    ? Main_MultiLang.getLngStr('def')
    : (widgetLanguageNames().find((language) => language.key === key)?.name ?? key)

export const newItem = (kind: MenuKind): MenuItem => ({
  kind,
  icon: '',
  name: '',
  data: kind === menuKind.message ? { type: menuMessage.text, content: '' } : { content: '' },
  style: 0,
})

const buttonOf = ({ kind, name, icon, style }: MenuItem): MenuButton => ({
  kind,
  name: name.trim() || getLngStr('selfmenu_11'),
  icon,
  marked: style === 1,
  target: '',
})

const kinds: readonly number[] = Object.values(menuKind)

/** A stored list with all members that its fields need; records that can be no button are left out. */
function readItems(list: unknown): MenuItem[] {
  if (!Array.isArray(list)) return []
  return (list as Partial<MenuItem>[])
    .filter((item) => kinds.includes(Number(item?.kind)))
    .map(({ kind, icon, name, data, style }) => {
      const item = newItem(Number(kind) as MenuKind)
      const type = item.data.type && ((Number(data?.type) || item.data.type) as MenuMessage)
      return {
        ...item,
        icon: icon ?? '',
        name: name ?? '',
        data: { ...(type && { type }), content: data?.content ?? '' },
        style: Number(style) === 1 ? 1 : 0,
      }
    })
}

/** The menus as they are stored: without blanks around names, addresses and phone numbers. */
const stored = (menus: Menus): string =>
  JSON.stringify(
    Object.fromEntries(
      Object.entries(menus).map(([key, items]) => [key, Array.isArray(items) ? items.map(trimmed) : items]),
    ),
  )

function trimmed(item: MenuItem): MenuItem {
  const { kind, name, data } = item
  const isMessage = Number(kind) === menuKind.message
  return {
    ...item,
    name: String(name ?? '').trim(),
    data: isMessage ? data : { ...data, content: String(data?.content ?? '').trim() },
  }
}
