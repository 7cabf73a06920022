import { writeIn } from '@/www/shared/replyBox/writeIn'

let box: HTMLTextAreaElement | undefined

/** The text box that is on the screen; a new one takes the place of the former. */
export const useBox = (shown: HTMLTextAreaElement | undefined): void => void (box = shown)

export const focusBox = (): void => box?.focus()

/** False while no box is on the screen. */
export function writeInBox(text: string, how: { all: boolean }): boolean {
  if (box) writeIn(box, text, how)
  return box !== undefined
}
