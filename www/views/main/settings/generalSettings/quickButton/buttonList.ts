/*
 * Holds the quick buttons that show, and loads, deletes and reorders them through the host.
 * Deleting and dropping change `buttonList.rows` first and send afterwards; `settle` then
 * confirms, or reads the stored list again to undo what was shown. The answers arrive through the
 * exported callbacks, which release the function waiting in `after`.
 */
import { shallowReactive } from 'vue'
import type { QuickButton, QuickButtonPage } from '@/contract/quickReplies'
import { Settings_quickButton_MultiLang } from '@/www/i18n/main/settings/generalSettings/quickButton'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { storedIn } from '@/www/shared/formDialogs/openRecord'
import { showConfirm, showDone, showFailed, showLoadFailed } from '@/www/shared/prompts'
import { isTight, placeNumber } from '@/www/shared/lists/sparseOrder'

/** The company's buttons in their order. */
export const buttonList = shallowReactive({ rows: [] as readonly QuickButton[] })

type Loaded = [page: QuickButtonPage | null, code: number]
const loaded = answersInTurn<Loaded>()
const deleted = answersInTurn<number>()
const moved = answersInTurn<number>()
export const loadquickbtnSuccess = (...answer: Loaded): void => loaded.arrive(answer)
export const delbtnSuccess = deleted.arrive
export const swapSeqbtnSuccess = moved.arrive

export async function loadButtons(): Promise<boolean> {
  const [page, code] = await loaded.after(() => api.send('hostQuickButton', 'quickButtonLoad', { size: 55 }))
  // Without a page the old rows stay in view.
  if (page) buttonList.rows = page.buttons
  return code === 0
}

/**
 * Reads the list anew first, so a button that was deleted meanwhile is not found in old rows.
 */
export const findButton = async (id: number) =>
  storedIn((await loadButtons()) ? buttonList.rows : undefined, (button) => button.id === id)

async function readAgain(): Promise<void> {
  if (!(await loadButtons())) showLoadFailed()
}

/** What shows already is stored, or else comes back. */
function settle(code: number): void {
  if (code === 0) return showDone()
  showFailed()
  // Not awaited: the failure message shows at once and the rows are put right when they arrive.
  void readAgain()
}

export function deleteButton({ id }: QuickButton): void {
  showConfirm('', Settings_quickButton_MultiLang.getLngStr('delbtn_tip'), async () => {
    // A new array, as the shallow state would not notice a removal inside the old one.
    buttonList.rows = buttonList.rows.filter((button) => button.id !== id)
    settle(await deleted.after(() => api.send('hostQuickButton', 'deleteQucikbtn', { id })))
  })
}

/** The dropped button gets the number of its new place; those of all others stay as they are. */
export async function dropButton(rows: readonly QuickButton[], at: number): Promise<void> {
  // `rows` is already in the new order, with the dropped button at `at` still carrying its old
  // `seq`. The number for its place is rounded up to a whole one: 12.5 would be stored as 13.
  const button = { ...rows[at]!, seq: Math.ceil(placeNumber(rows, at)) }
  // `with` makes a copy, so the caller's array is not changed.
  buttonList.rows = rows.with(at, button)
  // Worked out before the wait below, during which another load or change can replace the rows.
  const needsRoom = isTight(buttonList.rows, at)
  const { id, seq } = button
  settle(await moved.after(() => api.send('hostQuickButton', 'swapSeqButton', { id, seq })))
  // The service then gives them new numbers.
  if (needsRoom) void readAgain()
}
