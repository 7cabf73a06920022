import { PAGE } from './openDialogs'

const FIELDS = 'textarea, input[type=text], [contenteditable]:not([contenteditable=false])'

const isShown = (element: Element) => element.getClientRects().length > 0
const wordsIn = (field: Element) =>
  field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement
    ? field.value
    : (field as HTMLElement).innerText

/** What stands in the fields of the dialog or else the page that is open, a paragraph each, for when none of it can be saved. */
export function typedText(): string {
  const dialog = [...document.querySelectorAll('[role=dialog]')].findLast(isShown)
  const fields = (dialog ?? document.getElementById(PAGE))?.querySelectorAll(FIELDS) ?? []
  return [...fields]
    .filter((field) => isShown(field) && !field.closest('[role=searchbox], nav'))
    .map((field) => wordsIn(field).trim())
    .filter(Boolean)
    .join('\n\n')
}
