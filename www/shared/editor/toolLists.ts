import { moveInGrid } from '@/www/shared/menus/moveInGrid'
import type { IDomEditor } from './library'

/** What hangs from the tools of the editor's library: sizes, colours and emojis. */
const LISTS = '.w-e-select-list, .w-e-drop-panel'

const openIn = (room: Element, lists: string) =>
  [...room.querySelectorAll<HTMLElement>(lists)].find((list) => list.offsetWidth > 0)

const toolOf = (list: Element) => list.parentElement!.querySelector('button')!

/** What was chosen in the text before a key led into a list: it forgets that. */
let comesFrom: { editor: IDomEditor; place: IDomEditor['selection'] } | undefined

function chooseAgain(): void {
  if (comesFrom?.place) comesFrom.editor.select(comesFrom.place)
}

/** The click handler of the tools. The library's lists know neither the keyboard nor the edges of a narrow editor. */
export function enterList({ currentTarget, detail }: MouseEvent, editor: IDomEditor): void {
  const bar = currentTarget as HTMLElement
  const list = openIn(bar, LISTS)
  if (!list) return
  const room = bar.getBoundingClientRect()
  list.style.translate = ''
  const { left, right } = list.getBoundingClientRect()
  list.style.translate = `${Math.max(room.left - left, 0) || Math.min(room.right - right, 0)}px`
  const entries = [...list.querySelectorAll('li')]
  for (const entry of entries) entry.tabIndex = -1
  list.addEventListener('keydown', pressInList)
  const wasPressed = detail === 0
  if (!wasPressed) return
  comesFrom = { editor, place: editor.selection }
  ;(list.querySelector<HTMLElement>('.selected, .active') ?? entries[0])?.focus()
}

function pressInList(event: KeyboardEvent): void {
  moveInGrid(event, 'li')
  if (event.key !== 'Enter' && event.key !== ' ') return
  event.preventDefault()
  event.stopPropagation()
  chooseAgain()
  ;(event.target as HTMLElement).click()
  toolOf(event.currentTarget as Element).focus()
}

/** The handler of the Escape key around the editor: it closes what is open there, and not the dialog around it. */
export function leaveList(event: KeyboardEvent, close: () => void): void {
  const list = openIn(event.currentTarget as Element, `${LISTS}, .w-e-modal`)
  if (!list) return
  event.stopPropagation()
  const isInside = list.contains(document.activeElement)
  close()
  // The library keeps open for a moment what has just opened.
  if (!isInside || !list.matches(LISTS) || list.offsetWidth > 0) return
  chooseAgain()
  toolOf(list).focus()
}
