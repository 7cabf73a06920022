import { nextTick, onMounted, onUnmounted, ref, watch, type Ref } from 'vue'
import { site } from './onSite/site'
import type { VisitorChat } from './visitorChat'

const NEAR = 60

/** Keeps the newest message in view, unless the visitor reads further up. The box holds one element with all. */
export function useStream(box: Ref<HTMLElement | null>, chat: VisitorChat) {
  const { view, outbox } = chat
  const isAtEnd = ref(true)
  let [lastTop, lastHeight] = [0, 0]

  function toEnd(): void {
    if (box.value) box.value.scrollTop = box.value.scrollHeight
  }

  /** What stands there before the first message is read from its beginning. */
  function follow(): void {
    if (isAtEnd.value && (view.messages.length || outbox.drafts.length)) toEnd()
  }

  /**
   * Only scrolling back leaves the end; what grows below, as a picture that arrives, is followed. Where something goes, as a form
   * that was filled in, the browser moves the rest by itself.
   */
  function look(): void {
    // The browser tells of scrolling a moment later: by then the form for who finds nobody may stand here.
    if (!box.value) return
    const { scrollTop, clientHeight, scrollHeight } = box.value
    if (scrollHeight - scrollTop - clientHeight < NEAR) isAtEnd.value = true
    else if (scrollTop < lastTop && scrollHeight >= lastHeight) isAtEnd.value = false
    ;[lastTop, lastHeight] = [scrollTop, scrollHeight]
    see()
    if (scrollTop < NEAR && !view.waits) chat.loadEarlier()
  }

  /** A window on a site that is closed has no height, and may still have the focus. */
  function see(): void {
    if (isAtEnd.value && box.value?.clientHeight && (document.hasFocus() || site.isWatched)) chat.see()
  }

  // The soft keyboard takes room away too.
  const sizes = new ResizeObserver(() => {
    follow()
    see()
  })
  onMounted(() => {
    follow()
    sizes.observe(box.value!)
    sizes.observe(box.value!.firstElementChild!)
    addEventListener('focus', look)
  })
  onUnmounted(() => {
    sizes.disconnect()
    removeEventListener('focus', look)
  })
  onUnmounted(site.on(({ kind }) => kind === 'attention' && look()))

  watch(
    () => [view.messages.at(-1)?.id, outbox.drafts.length, view.isTyping],
    async ([, drafts], [, before]) => {
      // Whoever writes wants to see it.
      if (Number(drafts) > Number(before)) isAtEnd.value = true
      await nextTick()
      follow()
      if (box.value) look()
    },
  )

  watch(
    () => view.messages[0]?.id,
    async () => {
      const { scrollHeight, scrollTop } = box.value!
      await nextTick()
      // What was before the visitor's eyes stays there.
      if (!isAtEnd.value && box.value) box.value.scrollTop = scrollTop + box.value.scrollHeight - scrollHeight
    },
  )

  return { isAtEnd, look, toEnd }
}
