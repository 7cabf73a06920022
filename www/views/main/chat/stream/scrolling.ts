import { shallowReactive } from 'vue'

/** Where the stream stands, and where it is to go; `MessageStream.vue` follows. */
export const scrolling = shallowReactive({
  atBottom: true,
  /** Other screens take the place of the workbench, which stays as it is behind them. */
  isShown: false,
  /** A new object for each wish, so that the same one can come twice. */
  target: undefined as { msgid?: string } | undefined,
})

export const isScrollBottom = (): boolean => scrolling.atBottom

export const scrollToBottom = (): void => void (scrolling.target = {})

/** Brings a message into the middle and marks it for a moment. */
export const scrollToMessage = (msgid: string): void => void (scrolling.target = { msgid })
