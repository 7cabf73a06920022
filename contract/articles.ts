import { z } from 'zod'
import { count, flag, text, url } from './schemas'

/** How many articles WeChat publishes as one. */
export const MOST_ARTICLES = 8

/** What the editor gives for a body in which nothing stands. */
export const EMPTY_BODY = '<p><br></p>'

/** An article as WeChat takes it; its body is markup. */
export const article = z.object({
  title: text(200),
  author: text(100),
  content: text(1_000_000),
  content_source_url: url,
  cover_url: url,
  digest: text(2_000),
  thumb_media_id: text(200),
  /** Its place, the lead article at 0. */
  seq: count,
  need_open_comment: flag,
  only_fans_can_comment: flag,
})

export type Article = z.infer<typeof article>

export const articleList = z.array(article).min(1).max(MOST_ARTICLES)

export const articleState = { draft: 0, published: 1 } as const
export type ArticleState = (typeof articleState)[keyof typeof articleState]

/** Articles that were written and are published together. */
export interface ArticleSet {
  id: number
  media_type: ArticleState
  media_id: string
  /** Empty until it is published. */
  article_id: string
  /** The articles, as JSON text. */
  content: string
  /** All titles, joined by ",". */
  title: string
  /** The address of each article's preview, joined by ",". */
  url: string
  updatetime: number
}

/** A mini program that the official account may link to. */
export interface LinkedMiniProgram {
  appid: string
  nickname: string
  headimg_url: string
  /** 1: it can be linked now. */
  status: number
}
