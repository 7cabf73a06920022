import { onMounted, onUnmounted, ref, toRaw, watch, watchEffect } from 'vue'
import { Visitor_MultiLang } from '@/www/i18n/visitor'
import { keptInBrowser } from '../keptInBrowser'
import { newestNews } from '../notices'
import { startWriting } from '../softKeyboard'
import type { VisitorChat } from '../visitorChat'
import { site } from './site'

function previewOf(news: ReturnType<typeof newestNews>, unwanted = 0): { name: string; text: string } {
  if (!news || news.id <= unwanted) return { name: '', text: '' }
  return { name: news.name, text: news.text || '💬' }
}

/** The chat in a window on a company's page: it tells that page what to show. Nothing where it stands alone. */
export function useSite(chat: VisitorChat) {
  if (!site.page) return undefined
  const { view } = chat
  const isWide = ref(false)
  watchEffect(() => {
    if (view.closed) site.say({ kind: 'closed' })
    else if (view.look) site.show(toRaw(view.look), view.state)
  })
  /** The newest answer whose preview the visitor closed. */
  const unwanted = keptInBrowser<number>('unwanted')
  const tellNews = () => {
    const close = Visitor_MultiLang.getLngStr('close')
    site.say({ kind: 'news', unseen: view.unseen, ...previewOf(newestNews(view), unwanted.value), close })
  }
  watch([() => view.unseen, () => newestNews(view)?.id, unwanted], tellNews, { immediate: true })
  // Without the focus the visitor may be writing on the site itself.
  const start = () => site.isOpen && document.hasFocus() && startWriting()
  onMounted(start)
  site.on((message) => {
    if (message.kind === 'page') return chat.visitPage(message.page)
    if (message.kind === 'unwanted') return void (unwanted.value = newestNews(view)?.id)
    if (message.kind === 'window') site.isSeen = message.isOpen && chat.tellOpened()
    requestAnimationFrame(start)
  })
  watch(isWide, () => site.say({ kind: 'size', isWide: isWide.value }))

  const shut = () => {
    isWide.value = false
    site.say({ kind: 'shut' })
  }
  const onKey = ({ key, defaultPrevented, isComposing }: KeyboardEvent) => {
    // While characters are composed, the key belongs to the input method.
    if (key === 'Escape' && !defaultPrevented && !isComposing && !document.querySelector('dialog[open]'))
      shut()
  }
  addEventListener('keydown', onKey)
  onUnmounted(() => removeEventListener('keydown', onKey))
  return { isWide, shut }
}
