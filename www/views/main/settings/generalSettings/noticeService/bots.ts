/*
 * Lists, adds, edits, deletes and tests group bots by way of the host, and holds the rows that
 * show. A request goes out with `api.send`; its answer comes back through one of the exported
 * callbacks, which hands it to the function that waits in `after`. `loadBots` has to run before a
 * draft is checked, because the check needs the webhook addresses and the stored rows it puts in
 * `groupBots`. Deleting changes the rows before the answer, adding and editing after it.
 */
import { shallowReactive } from 'vue'
import {
  isSigningSecret,
  isWebhook,
  providers,
  type BotKind,
  type GroupBot,
  type WebhookAddresses,
} from '@/contract/groupBot'
import { settingIn } from '@/contract/settings'
import { Settings_noticeService_MultiLang } from '@/www/i18n/main/settings/generalSettings/noticeService'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { htmlEncode } from '@/www/common/util/markup'
import {
  showConfirm,
  showDone,
  showErrorTip,
  showFailed,
  showLoadFailed,
  showSuccessTip,
} from '@/www/shared/prompts'
import { storedIn } from '@/www/shared/formDialogs/openRecord'
import type { Refusal } from '@/www/shared/settings/editBlock'

const { getLngStr } = Settings_noticeService_MultiLang
/**
 * Counts per kind of bot: with five of one kind, a bot of another kind can still be added.
 */
const MOST = 5

/**
 * Shallow, so Vue notices a new array in `rows` but not a push into the old one. Every change here
 * therefore assigns a new array.
 */
export const groupBots = shallowReactive({
  rows: [] as readonly GroupBot[],
  addresses: {} as WebhookAddresses,
})
export const botsOf = (kind: BotKind): readonly GroupBot[] =>
  groupBots.rows.filter(({ channeltype }) => channeltype === kind)

/**
 * The host calls back with two arguments, kept together as one answer. A code of 0 means success.
 */
type Answer<T> = [code: number, data: T | null]
const listed = answersInTurn<Answer<{ channels: GroupBot[] }>>()
const added = answersInTurn<Answer<GroupBot>>()
/**
 * Serves both editing and deleting, which get their answers through the same callback.
 */
const changed = answersInTurn<number>()
const tested = answersInTurn<{ Item1: boolean }>()
export const initListCallback = (...answer: Answer<{ channels: GroupBot[] }>): void => listed.arrive(answer)
export const notifyChannelAddCallback = (...answer: Answer<GroupBot>): void => added.arrive(answer)
export const notifyChannelOpCallback = changed.arrive
export const notifychannelTestCallback = tested.arrive

export async function loadBots(): Promise<boolean> {
  // Not awaited yet, so that the settings and the list are fetched side by side.
  const settings = api.invoke('hostMain', 'getSystemSettings', [{ paramname: 'webhookaddresses' }])
  const [code, data] = await listed.after(() => api.send('hostNoticeService', 'notifyChannelList'))
  const { data: records } = await settings
  // After a failure the rows and addresses of the last successful load stay.
  if (code) return false
  groupBots.addresses = settingIn(records?.data ?? [], 'webhookaddresses')
  groupBots.rows = data?.channels ?? []
  return true
}

/**
 * Loads anew, so the bot is looked for among what is stored now, and the shown rows are renewed on
 * the way. A failed load is passed on as undefined, which keeps it apart from a list without that
 * bot.
 */
export const findBot = async (id: number) =>
  storedIn((await loadBots()) ? groupBots.rows : undefined, (bot) => bot.id === id)

/** What shows already is stored, or else comes back. */
async function settle(code: number): Promise<void> {
  if (code === 0) return showDone()
  showFailed()
  // Should this load fail as well, the rows stay as the caller left them, and a second message
  // says so.
  if (!(await loadBots())) showLoadFailed()
}

/** A robot in the dialog; a new one has no id. */
export type BotDraft = Pick<GroupBot, 'name' | 'url' | 'secret' | 'channeltype'> & { id?: number }

/**
 * Tells the agent itself when the kind is full, so callers just stop.
 */
function hasRoom(kind: BotKind): boolean {
  const isFull = botsOf(kind).length >= MOST
  if (isFull) showErrorTip(getLngStr('notice_4'))
  return !isFull
}

export function newBot(channeltype: BotKind): BotDraft | undefined {
  return hasRoom(channeltype) ? { name: '', url: '', secret: '', channeltype } : undefined
}

/** A wrong address or secret is taken out of the draft, to be pasted again. */
function refusalOf(draft: BotDraft, stored?: GroupBot): Refusal | undefined {
  // The first failing field ends the check. A new bot has no `stored`, so its address and secret
  // are tested in any case.
  const { name, url, secret, channeltype } = draft
  if (!name) return { field: 'name', text: getLngStr('notice_7') }
  if (!url) return { field: 'url', text: getLngStr('notice_8') }
  // What is stored shows masked, and stays as long as the mask does.
  if (url !== stored?.url && !isWebhook(url, channeltype, groupBots.addresses)) {
    // Writes to the caller's own draft, so `saveBot` needs the draft the dialog shows and not a
    // copy.
    draft.url = ''
    return { field: 'url', text: getLngStr('notice_9') }
  }
  // For a provider without a secret the field is not checked at all.
  if (!providers[channeltype].secret) return undefined
  if (!secret) return { field: 'secret', text: getLngStr('notice_10') }
  if (secret !== stored?.secret && !isSigningSecret(secret, channeltype)) {
    draft.secret = ''
    return { field: 'secret', text: getLngStr('notice_11') }
  }
  return undefined
}

export async function saveBot(draft: BotDraft): Promise<boolean | Refusal> {
  // A new draft has no id and matches no row, which leads to the add below.
  const stored = groupBots.rows.find(({ id }) => id === draft.id)
  const refusal = refusalOf(draft, stored)
  if (refusal) return refusal
  const { name, url, secret, channeltype } = draft
  const bot = { name, url, secret, channeltype: String(channeltype) }
  if (!stored) {
    // Colleagues may have added some since the dialog opened.
    if (!hasRoom(channeltype)) return false
    const [code, record] = await added.after(() =>
      api.send('hostNoticeService', 'notifyChannelAdd', JSON.stringify(bot)),
    )
    // Takes the service's record instead of the draft, as it carries the id that editing, deleting
    // and testing need.
    if (record) groupBots.rows = [...groupBots.rows, record]
    if (code) showFailed()
    else showDone()
    return code === 0
  }
  // An edit that changes nothing is refused before anything is sent. Untouched masks count as
  // unchanged, since they equal the stored ones.
  if (name === stored.name && url === stored.url && secret === stored.secret)
    return { field: 'name', text: getLngStr('notice_12') }
  const code = await changed.after(() =>
    api.send('hostNoticeService', 'notifyChannelEdit', JSON.stringify({ id: String(stored.id), ...bot })),
  )
  // After a failure the rows need no repair, as an edit does not touch them before the answer.
  // After a success the function returns at once, and the done message follows when the list has
  // been read again.
  if (code) showFailed()
  // The new masks are the service's to make.
  else void loadBots().then(showDone)
  return code === 0
}

export function deleteBot({ id, name }: GroupBot): void {
  showConfirm('', getLngStr('notice_14', htmlEncode(name)), async () => {
    // The row goes before the answer is there; `settle` reads the list again if the service
    // reports a failure.
    groupBots.rows = groupBots.rows.filter((bot) => bot.id !== id)
    const bot = JSON.stringify({ id: String(id) })
    await settle(await changed.after(() => api.send('hostNoticeService', 'notifyChannelDel', bot)))
  })
}

export async function testBot({ id }: GroupBot): Promise<void> {
  const bot = JSON.stringify({ id: String(id) })
  // This answer is an object with a truth value, not a code where 0 is good. No row changes, so
  // nothing is read again.
  const { Item1: went } = await tested.after(() => api.send('hostNoticeService', 'notifychannelTest', bot))
  if (went) showSuccessTip(getLngStr('notice_5'))
  else showFailed()
}
