import { computed, shallowReactive, shallowRef } from 'vue'
import { Main_MultiLang } from '@/www/i18n/main'
import { countTxtLength } from '@/www/common/util/text'
import { showErrorTip } from '@/www/shared/prompts'
import type { FileStrip } from './fileStrip'
import { writeIn } from './writeIn'

/** An answer, a note among agents, or an answer under the name of the agent who serves the visitor. */
export type ReplyTab = 'normal' | 'inside' | 'anonym'

/** Longer texts aren't sent; Chinese characters count one, letters a half. */
export const LONGEST = 1_000

interface Rules {
  /** What was pasted or dropped beside the text. */
  strip: FileStrip
  /** Sends the files of the strip, of which there are some; false leaves them there. */
  sendFiles(): boolean | void
  /** Takes what was written, with the box already empty for the next text; false leaves it there. */
  send(text: string): boolean | void
  /** Hears of each text in the box, and for whom it is meant. */
  entered?(text: string, tab: ReplyTab): void
}

/** The text box below a leave message or a work order, and what is written in it; `ReplyBox.vue` shows it. */
export function replyBox({ strip, sendFiles, send, entered }: Rules) {
  const field = shallowRef<HTMLTextAreaElement>()
  const isShown = computed(() => field.value !== undefined)

  const write = (text: string, all: boolean) => {
    if (field.value) writeIn(field.value, text, { all })
    else box.onEntering(all ? text : box.text + text)
  }

  const box = shallowReactive({
    strip,
    text: '',
    tab: 'normal' as ReplyTab,
    /** Counts what was opened: each begins with a text box that knows nothing of the one before. */
    openings: 0,

    /** Another message or order is open, with what was left unsent there. */
    reSet(text = '', tab: ReplyTab = 'normal'): void {
      Object.assign(box, { text, tab, openings: box.openings + 1 })
    },

    chooseTab(tab: ReplyTab): void {
      box.tab = tab
      entered?.(box.text, tab)
      box.focus()
    },

    /** The text box on the screen. */
    use: (shown: HTMLTextAreaElement | undefined): void => void (field.value = shown),

    /** Half-written characters of an input method are no text yet. */
    onEntering(text: string, composing = false): void {
      box.text = text
      if (!composing) entered?.(text, box.tab)
    },

    isShown: (): boolean => isShown.value,
    getValue: (): string => box.text,
    setValue: (text: string): void => write(text, true),
    /** Inserts at the caret. */
    appendValue: (text: string): void => write(text, false),
    empty: (): void => write('', true),
    focus: (): void => field.value?.focus(),

    sendText(): void {
      const { text } = box
      if (strip.files.value.length && sendFiles() === false) return
      if (!text.trim()) return
      if (countTxtLength(text) > LONGEST) return showErrorTip(Main_MultiLang.getLngStr('input_tip4'))
      if (send(text) !== false) box.empty()
    },
  })
  return box
}

export type ReplyArea = ReturnType<typeof replyBox>
