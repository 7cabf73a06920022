import { menuKind, type MenuItem, type SelfMenuSettings } from '@/contract/selfMenu'
import type { MenuButton } from '@/contract/visitorLink'
import { isWebAddress, jsonRecord } from '@/contract/storedText'

const kinds: readonly number[] = Object.values(menuKind)

/** The menu that visitors of a language see: their own one, though it may be empty, else the default one. */
export function menuOf({ smvisible, smitems }: Partial<SelfMenuSettings>, key: string): MenuItem[] {
  if (Number(smvisible) !== 1) return []
  const menus = jsonRecord(smitems)
  const items = menus[key] ?? menus.default
  // Other programs of the company may have stored it too.
  return Array.isArray(items)
    ? (items as MenuItem[]).filter((item) => kinds.includes(Number(item?.kind)))
    : []
}

/** The same as their page draws it; the answers stay here until they are asked for. */
export const menuButtons = (settings: Partial<SelfMenuSettings>, key: string): MenuButton[] =>
  menuOf(settings, key).map(({ kind, icon, name, data, style }) => {
    const target = String(data?.content ?? '')
    const leads = Number(kind) === menuKind.page ? isWebAddress(target) : Number(kind) === menuKind.call
    return {
      kind: Number(kind) as MenuItem['kind'],
      name: String(name),
      icon: String(icon ?? ''),
      marked: Number(style) === 1,
      target: leads ? target : '',
    }
  })
