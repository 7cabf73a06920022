import { computed, shallowRef } from 'vue'
import { writeIn } from '@/www/shared/replyBox/writeIn'

const box = shallowRef<HTMLTextAreaElement>()
const isShown = computed(() => box.value !== undefined)

/** The text box that is on the screen; a new one takes the place of the former. */
export const useBox = (shown: HTMLTextAreaElement | undefined): void => void (box.value = shown)

export const isBoxShown = (): boolean => isShown.value

export const focusBox = (): void => box.value?.focus()

/** False while no box is on the screen. */
export function writeInBox(text: string, how: { all: boolean }): boolean {
  if (box.value) writeIn(box.value, text, how)
  return isShown.value
}
