import { nextTick } from 'vue'

const FIELD = 'input:not([type="file"]), textarea, [contenteditable="true"], .rich-text > .text'

/**
 * Runs what adds fields beside a button. Whoever pressed it goes on typing there, and would press it again with each space:
 * `@click="addBeside($event.currentTarget, () => texts.push(''))"`
 */
export async function addBeside(button: EventTarget | null, add: () => void): Promise<void> {
  const place = button instanceof Element ? button.parentElement : null
  const fields = () => [...(place?.querySelectorAll<HTMLElement>(FIELD) ?? [])]
  const before = new Set(fields())
  add()
  await nextTick()
  if (![button, document.body].includes(document.activeElement!)) return
  const added = fields().filter((field) => !before.has(field))
  // A delay or the like that stands first takes no words.
  const field = added.find((one) => !one.matches('[type="number"]')) ?? added[0]
  field?.focus()
}
