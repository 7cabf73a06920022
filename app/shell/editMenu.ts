import type { EditFlags, MenuItem } from '@/contract/windowLink'
import type { HostTexts } from '../texts/hostText'

const DEVELOPER_TOOLS = '开发者工具'
const separator: MenuItem = { separator: true }

/** What a right-click offers: the edit actions that the clicked element allows. Empty: no menu is shown. */
export function editMenu(flags: EditFlags, texts: HostTexts, development: boolean): MenuItem[] {
  const items: MenuItem[] = []
  if (flags.isEditable && flags.canUndo) items.push({ label: texts.undo, action: 'undo' }, separator)
  if (flags.canCut) items.push({ label: texts.cut, action: 'cut' })
  if (flags.canCopy) items.push({ label: texts.copy, action: 'copy' })
  if (flags.canPaste) items.push({ label: texts.paste, action: 'paste' })
  if (flags.canDelete) items.push({ label: texts.delete, action: 'delete' })
  if (flags.isEditable && flags.canSelectAll) {
    items.push(separator, { label: texts.selectAll, action: 'selectAll' })
  }
  if (development) items.push(separator, { label: DEVELOPER_TOOLS, action: 'developerTools' })
  // A separator stands between two items only.
  return items.filter(
    (item, n) => item !== separator || (n > 0 && n < items.length - 1 && items[n - 1] !== separator),
  )
}
