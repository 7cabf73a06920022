/*
 * Makes drafts of new and existing quick buttons, checks them and saves them through the host. A
 * draft comes from `newButton` or `editButton`, is changed in the editor and ends in `saveButton`,
 * which waits for the answer that `addbtnSuccess` or `editbtnSuccess` brings. After a success it
 * updates `buttonList.rows`, the list shared with `buttonList.ts`. The limit on buttons is counted
 * on those rows too, so they must be loaded first.
 */
import { reactive } from 'vue'
import { isOwnNumber } from '@/contract/customerValues'
import type { QuickButton, QuickButtonAction } from '@/contract/quickReplies'
import type { Flag } from '@/contract/sharedConfig'
import { Settings_quickButton_MultiLang } from '@/www/i18n/main/settings/generalSettings/quickButton'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { htmlToPlain } from '@/www/common/util/plainText'
import { isPageAddress } from '@/contract/text/links'
import { showDone, showErrorTip, showFailed } from '@/www/shared/prompts'
import { palette } from '@/www/shared/fields/palette'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { buttonList } from './buttonList'

const { getLngStr } = Settings_quickButton_MultiLang
const MOST = 50

/** A button while it is written; each action keeps what it needs. */
export interface ButtonDraft {
  /** 0 for a new one. */
  id: number
  title: string
  remark: string
  style_color: string
  style_type: Flag
  acttype: QuickButtonAction
  /**
   * One text per action, so switching to another action and back loses nothing. Just the text of
   * the chosen `acttype` is saved.
   */
  contents: Record<QuickButtonAction, string>
}

/**
 * Copied into each draft by spreading; handing out this object itself would let one draft's text
 * show up in the next.
 */
const empty = { send: '', link: '', call: '', copy: '', layer: '' }

/**
 * With 49 rows one more fits, with 50 the tip shows and callers stop.
 */
function hasRoom(): boolean {
  const isFull = buttonList.rows.length >= MOST
  if (isFull) showErrorTip(getLngStr('quickbutton_34'))
  return !isFull
}

/** A new button, unless there is no room for one. */
export function newButton(): ButtonDraft | undefined {
  if (!hasRoom()) return undefined
  // The first colour is the default. The cast tells the compiler that there is one; nothing tests
  // it at run time.
  const [style_color] = palette as [string]
  const look = { style_color, style_type: 0 as const }
  return reactive({ id: 0, title: '', remark: '', ...look, acttype: 'send' as const, contents: { ...empty } })
}

/**
 * Puts the single stored content in the slot of its action: `acttype` "copy" with content "A1"
 * gives `contents.copy` "A1" and leaves the other four empty. `seq` is left out because saving
 * does not move a button.
 */
export function editButton({ seq: _seq, content, ...button }: QuickButton): ButtonDraft {
  return reactive({ ...button, contents: { ...empty, [button.acttype]: content } })
}

export const actionNames = (): Record<QuickButtonAction, string> => ({
  send: getLngStr('quickbutton_15'),
  link: getLngStr('quickbutton_16'),
  call: getLngStr('quickbutton_17'),
  copy: getLngStr('quickbutton_18'),
  layer: getLngStr('quickbutton_19'),
})

/** What each action can't do without, and what is told then. */
const checks: Record<QuickButtonAction, [test: (content: string) => boolean, text: () => string]> = {
  // A picture alone is no text.
  send: [(markup) => htmlToPlain(markup) !== '', () => getLngStr('quickbutton_29')],
  link: [(address) => isPageAddress(address) && /^https?:/.test(address), () => getLngStr('quickbutton_30')],
  call: [isOwnNumber, () => getLngStr('quickbutton_31')],
  copy: [() => true, () => ''],
  layer: [Boolean, () => getLngStr('quickbutton_32')],
}

/**
 * Adding answers with the new record and a code, editing with a code alone. `arrive` takes one
 * value, hence the array in `addbtnSuccess`.
 */
const added = answersInTurn<[button: QuickButton | null, code: number]>()
const edited = answersInTurn<number>()
export const addbtnSuccess = (button: QuickButton | null, code: number): void => added.arrive([button, code])
export const editbtnSuccess = edited.arrive

/** Saves the button: true once it is stored and stands in the list. */
export async function saveButton({ id, contents, ...written }: ButtonDraft): Promise<boolean | Refusal> {
  const content = contents[written.acttype]
  const [isGood, text] = checks[written.acttype]
  // A refusal is returned for the editor to show at its field, and nothing has been sent by then.
  // A result of false means that a message has been shown already.
  if (!written.title) return { field: 'title', text: getLngStr('quickbutton_7') }
  // The field is named after the action, since each action has its own input. "copy" has a test
  // that passes anything, even an empty text.
  if (!isGood(content)) return { field: written.acttype, text: text() }

  const { title, remark, style_color, style_type, acttype } = written
  const button = { title, remark, style_color, style_type, acttype, content }
  let stored: boolean
  // An id of 0 is falsy and leads to the add.
  if (id) {
    const code = await edited.after(() =>
      api.send('hostQuickButton', 'editQucikbtn', { ...button, id: String(id) }),
    )
    // No record comes back from an edit, so the row is patched with what was sent. It keeps its
    // `seq` and whatever else the draft does not hold.
    stored = code === 0
    if (stored)
      buttonList.rows = buttonList.rows.map((other) => (other.id === id ? { ...other, ...button } : other))
  } else {
    // Colleagues may have added some since the editor opened.
    if (!hasRoom()) return false
    const [record] = await added.after(() => api.send('hostQuickButton', 'addQucikbtn', button))
    // Here the record decides, not the code: without one there is no id or `seq` to put in the
    // list.
    stored = record !== null
    if (record) buttonList.rows = [...buttonList.rows, record]
  }
  if (stored) showDone()
  else showFailed()
  return stored
}
