/*
 * Declares requests for the cards of Douyin, Kuaishou and Xiaohongshu accounts, keyed by method
 * and path. Reading requests state the type of their answer, while saving and deleting leave
 * `answers` out. Kuaishou and Xiaohongshu share one declaration for starting a copy and one schema
 * for deleting a card.
 */
import { z } from 'zod'
import { errorCodeAndData } from '../answers'
import { appid, whyNotBound } from '../channelAccounts'
import { type KuaishouCards, type MessageCard, type NotePage, type XiaohongshuCards } from '../marketing'
import { noteQuery, savedMessageCard } from '../marketingRequests'
import { passed } from '../passing'
import { jsonText, text } from '../schemas'

const right = 'k46'
/**
 * The base of the other schemas here; `extend` makes a new schema each time, so this one stays as
 * it is.
 */
const account = z.object({ appid })
/**
 * Names a card by account, kind and id. Douyin deletes with `ctype` instead, the number 0 or 1,
 * and so doesn't use this.
 */
const card = account.extend({ kind: text(10), cardid: text(64, 1) })

/** "job exist" in `description`: the account is being copied from already. */
const copying = passed({
  takes: [account.extend({ kind: text(10) })],
  answers: whyNotBound(errorCodeAndData<void>()),
  right,
})

/** The marketing cards of short-video accounts; a part of `hostChannels`. */
export const marketingCards = {
  'post DouYinSettings:getmsgcard': passed({
    takes: [account],
    answers: errorCodeAndData<{ cards: MessageCard[]; max: number }>(),
    right,
  }),
  'post DouYinSettings:addorupdatemsgcard': passed({
    takes: [z.object({ card: jsonText(savedMessageCard) })],
    right,
  }),
  'post DouYinSettings:delmsgcard': passed({
    takes: [account.extend({ ctype: z.union([z.literal(0), z.literal(1)]), cardid: text(64, 1) })],
    right,
  }),
  'post KuaiShouSettings:kscardinit': passed({
    takes: [account],
    answers: errorCodeAndData<KuaishouCards>(),
    right,
  }),
  'post KuaiShouSettings:delkstools': passed({ takes: [card], right }),
  'post KuaiShouSettings:addsynchtask': copying,
  'post XiaoHongShuSettings:xhscardinit': passed({
    takes: [account],
    answers: errorCodeAndData<XiaohongshuCards>(),
    right,
  }),
  'post XiaoHongShuSettings:getnotes': passed({
    takes: [noteQuery.extend({ appid })],
    answers: errorCodeAndData<NotePage>(),
    right,
  }),
  'post XiaoHongShuSettings:delxhstools': passed({ takes: [card], right }),
  'post XiaoHongShuSettings:addsynchtask': copying,
}
