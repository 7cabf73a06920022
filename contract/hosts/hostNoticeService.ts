/*
 * Declares the requests for managing group bots: list, add, edit, delete and send a test message.
 * Each answers through a named function of the page and needs the right `k51`. Arguments are
 * wrapped in `jsonText`, and the checks of the inner schema apply to what that text holds.
 */
import { z } from 'zod'
import { bare, codeThenData } from '../answers'
import { newGroupBot, type GroupBot } from '../groupBot'
import { sent } from '../operation'
import { jsonText, numeric } from '../schemas'

/**
 * Names an existing bot for both deleting and testing, so a field added here becomes part of both
 * requests.
 */
const bot = jsonText(z.object({ id: numeric }))

/**
 * Edit and delete share `notifyChannelOpCallback` and both answer with null data, so the page
 * cannot tell from the answer which of them has finished. For editing, `id` is added before
 * `jsonText` wraps the schema, since it has to be a field of the object inside the text.
 */
export const hostNoticeService = {
  notifyChannelList: sent({
    callback: 'JSNoticeService.initListCallback',
    answers: codeThenData<{ channels: GroupBot[] }>(),
    right: 'k51',
  }),
  notifyChannelAdd: sent({
    callback: 'JSNoticeService.notifyChannelAddCallback',
    takes: [jsonText(newGroupBot)],
    answers: codeThenData<GroupBot>(),
    right: 'k51',
  }),
  notifyChannelEdit: sent({
    callback: 'JSNoticeService.notifyChannelOpCallback',
    takes: [jsonText(newGroupBot.extend({ id: numeric }))],
    answers: codeThenData<null>(),
    right: 'k51',
  }),
  notifyChannelDel: sent({
    callback: 'JSNoticeService.notifyChannelOpCallback',
    takes: [bot],
    answers: codeThenData<null>(),
    right: 'k51',
  }),
  /** `Item1`: the test message went out. */
  notifychannelTest: sent({
    callback: 'JSNoticeService.notifychannelTestCallback',
    takes: [bot],
    answers: bare<{ Item1: boolean }>({ Item1: false }),
    right: 'k51',
  }),
}
