import { computed, reactive, watch } from 'vue'
import { EMPTY_BODY, MOST_ARTICLES, type Article } from '@/contract/articles'
import { WechatOA_MultiLang } from '@/www/i18n/main/channels/wechatoa'
import { cleanMarkup } from '@/www/common/markup/cleanMarkup'

const blank = (): Article => ({
  title: '',
  author: '',
  content: '',
  content_source_url: '',
  cover_url: '',
  digest: '',
  thumb_media_id: '',
  seq: 0,
  need_open_comment: 0,
  only_fans_can_comment: 0,
})

/** What every article needs, and what is said where it lacks that. */
const needed = [
  [({ title }: Article) => title, 'title', 'applettitle_tip'],
  [({ content }: Article) => content && content !== EMPTY_BODY, 'content', 'content_tip'],
  [({ cover_url }: Article) => cover_url, 'cover', 'cover_tip_1'],
] as const

/** The articles that are being written, of which one is shown; there is always at least one. */
export function articleDraft(given: readonly Article[] = []) {
  /** Bodies of other editors hold films and voices that this one doesn't know. */
  const untouched = new Set<string>()

  /** Articles as they are written here, where their places alone number them. */
  function opened(stored: readonly Article[]): Article[] {
    for (const { content } of stored) untouched.add(content)
    return stored.map((article) => ({ ...article, seq: 0 }))
  }

  const state = reactive({ articles: given.length ? opened(given) : [blank()], place: 0 })
  // A colleague may have deleted the one that is shown.
  watch(
    () => state.place >= state.articles.length,
    (isGone) => isGone && (state.place = state.articles.length - 1),
    { flush: 'sync' },
  )

  return {
    state,
    opened,
    shown: computed(() => state.articles[state.place]!),
    isFull: computed(() => state.articles.length >= MOST_ARTICLES),

    add(): void {
      if (state.articles.length < MOST_ARTICLES) state.place = state.articles.push(blank()) - 1
    },

    /** The next one takes its place and is shown, or the one before where it was the last. */
    remove(place: number): void {
      const { articles } = state
      articles.splice(place, 1)
      if (!articles.length) articles.push(blank())
      state.place = Math.min(place, articles.length - 1)
    },

    /** Changes places with its neighbour and is shown there. */
    move(place: number, by: 1 | -1): void {
      const { articles } = state
      const [moved, other] = [articles[place], articles[place + by]]
      if (!moved || !other) return
      articles[place] = other
      articles[place + by] = moved
      state.place = place + by
    },

    /** Shows the first article that can't be saved yet and tells what is missing. */
    check(): { field: string; text: string } | undefined {
      for (const [place, article] of state.articles.entries()) {
        const missing = needed.find(([isThere]) => !isThere(article))
        if (!missing) continue
        state.place = place
        return { field: missing[1], text: WechatOA_MultiLang.getLngStr(missing[2]) }
      }
    },

    /** As they are saved: what was written from outside could hold what acts. */
    finished: (): Article[] =>
      state.articles.map((article, seq) => ({
        ...article,
        content: untouched.has(article.content) ? article.content : cleanMarkup(article.content, 'editor'),
        seq,
      })),
  }
}

export type ArticleDraft = ReturnType<typeof articleDraft>
