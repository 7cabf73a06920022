import { z } from 'zod'
import { bare, codeAndFields, codeOnly } from '../answers'
import { articleList, articleState, type ArticleSet, type LinkedMiniProgram } from '../articles'
import { appid } from '../channelAccounts'
import { called } from '../operation'
import { jsonText, numeric, text, url } from '../schemas'

const right = 'k46'
const place = z.int().min(1).max(1_000_000)
const pageSize = z.int().min(1).max(100)
const state = numeric.pipe(z.literal(Object.values(articleState)))
const articles = { appid, title: text(2_000), content: jsonText(articleList, text(8_000_000)) }

/** Drafts and published articles of official accounts; a part of `hostWxMp`. */
export const officialAccountArticles = {
  wechatDrafts: called({
    takes: [
      z.object({
        appid,
        title: text(100),
        media_type: state,
        /** Only what was published by itself, as replies take it. */
        single: z.boolean().optional(),
        /** That set alone. */
        id: numeric.optional(),
        page: place,
        size: pageSize,
      }),
    ],
    answers: codeAndFields<{ Item1: number; Item2: ArticleSet[]; page: number; size: number }>(1),
    right,
  }),
  wechatAddDraft: called({
    takes: [z.object(articles)],
    answers: codeOnly(1),
    right,
  }),
  wechatUpdateDraft: called({
    takes: [z.object({ ...articles, id: numeric, media_id: text(200).optional() })],
    answers: codeOnly(1),
    right,
  }),
  wechatDelDraft: called({
    takes: [
      z.object({
        appid,
        ids: z
          .array(z.object({ id: numeric }))
          .min(1)
          .max(100),
        mediaid_list: z.array(text(200)).max(100),
      }),
    ],
    answers: codeOnly(1),
    right,
  }),
  wechatAddFreepublish: called({
    takes: [z.object({ appid, id: numeric, media_id: text(200) })],
    answers: codeOnly(1),
    right,
  }),
  /** The picture of a code that leads to the address, as a data address. */
  wechatCreateQRCode: called({ takes: [url], answers: bare(''), right }),
  wechatWxampLinkGet: called({
    takes: [z.object({ appid })],
    answers: codeAndFields<{ items: LinkedMiniProgram[] }>(1),
    right,
  }),
}
