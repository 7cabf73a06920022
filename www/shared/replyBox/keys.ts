import { shortcuts } from './shortcuts'

/** The input method takes Enter and arrows to choose characters. */
export const isComposing = (event: KeyboardEvent): boolean => event.isComposing || event.keyCode === 229

/** What Enter does in the text box of an answer, as the agent has chosen for all of them. */
export function enterDoes({ key, ctrlKey, shiftKey }: KeyboardEvent): 'send' | 'break' | undefined {
  if (key !== 'Enter' || shiftKey) return undefined
  return ctrlKey === (shortcuts.get('send') === 1) ? 'send' : 'break'
}
