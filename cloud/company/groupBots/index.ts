/*
 * Keeps the robots of group chats and answers the calls that list, add, edit, delete and test
 * them. Token and secret are sealed together before they are stored, and pages get only masks of
 * them. The provider's part of the address is not stored with a robot but put in front of the
 * token again whenever it is shown. Adding, editing and deleting tell that the list has changed.
 */
import type { Selectable } from 'kysely'
import { isSigningSecret, isToken, webhookStart, type BotKind, type GroupBot } from '@/contract/groupBot'
import { ServiceError } from '@/contract/serviceError'
import { answers, type Area } from '../../area'
import type { Desk } from '../../office'
import { tellChanged } from '@/cloud/ground/settings/changedLists'
import { readSetting } from '@/cloud/ground/settings/records'
import { pushToGroup } from './push'
import { groupBotMigrations, type GroupBotTable } from './schema'

/**
 * Counted for each provider separately.
 */
const MOST_OF_A_KIND = 5

const startOf = ({ store }: Desk, kind: BotKind) => webhookStart(kind, readSetting(store, 'webhookaddresses'))

/** A robot as pages get it: with masks in place of token and secret. */
function shown(desk: Desk, { id, channeltype, name, secrets, extra }: Selectable<GroupBotTable>): GroupBot {
  // The token is the end of the url, so its mask is shown there behind the provider's real
  // address.
  const { token = '', secret = '' } = desk.secrets.masked(secrets)
  return { id, channeltype, name, url: startOf(desk, channeltype) + token, secret, extra }
}

const readBots = (desk: Desk) => {
  const { store } = desk
  const rows = store.all(store.query.selectFrom('group_bots').selectAll().orderBy('id'))
  return { channels: rows.map((row) => shown(desk, row)) }
}

type Given = Pick<GroupBot, 'url' | 'secret'>

/** Seals what a page sent; what came back as its mask stays as it was. */
function sealed(desk: Desk, kind: BotKind, { url, secret }: Given, before = ''): string {
  const start = startOf(desk, kind)
  // What follows the provider's address is taken as the token. The cut goes by length alone, so it
  // means something only if the url really begins with that address, which is checked below.
  const changed = desk.secrets.change(before, { token: url.slice(start.length), secret })
  // The checks need the values as they will be kept: a page may have sent masks, which would not
  // pass as token or secret themselves.
  const kept = desk.secrets.open(changed)
  const isWhole = url.startsWith(start) && isToken(kept.token!) && isSigningSecret(kept.secret!, kind)
  // Thrown before the caller stores anything, so a refused edit leaves the old robot in place.
  if (!isWhole) throw new ServiceError('param_error')
  return changed
}

function botOf({ store }: Desk, id: number) {
  const bot = store.first(store.query.selectFrom('group_bots').selectAll().where('id', '=', id))
  if (!bot) throw new ServiceError('data_error')
  return bot
}

const operations = [
  answers('hostRobotFlow', { 'post notifychannel:getlist': readBots }),
  answers('hostNoticeService', {
    notifyChannelList: readBots,

    notifyChannelAdd(desk, { name, channeltype, ...given }) {
      const { store } = desk
      const { query } = store
      // Counting and inserting belong to one write, so that no other robot can come between them
      // and exceed the limit.
      return store.write(() => {
        const others = query.selectFrom('group_bots').select('id').where('channeltype', '=', channeltype)
        if (store.all(others).length >= MOST_OF_A_KIND) throw new ServiceError('limit_error')
        const row = { name, channeltype, secrets: sealed(desk, channeltype, given) }
        const { id } = store.run(query.insertInto('group_bots').values(row))
        tellChanged(desk, 'groupBots')
        return shown(desk, botOf(desk, id))
      })
    },

    notifyChannelEdit(desk, { id, name, url, secret }) {
      const { store } = desk
      store.write(() => {
        const bot = botOf(desk, id)
        // The kind comes from the stored row, since an edit cannot change it. The old secrets go
        // along so that masks can be resolved against them.
        const secrets = sealed(desk, bot.channeltype, { url, secret }, bot.secrets)
        store.run(store.query.updateTable('group_bots').set({ name, secrets }).where('id', '=', id))
        tellChanged(desk, 'groupBots')
      })
      return null
    },

    notifyChannelDel(desk, { id }) {
      // An id that does not exist deletes nothing and raises no error.
      desk.store.run(desk.store.query.deleteFrom('group_bots').where('id', '=', id))
      tellChanged(desk, 'groupBots')
      return null
    },

    // Any failure, be it a missing robot, a lost connection or a refusal, is logged and answered
    // with false instead of an error.
    async notifychannelTest(desk, { id }) {
      try {
        await pushToGroup(desk, id, '测试消息 · Test message')
        return { Item1: true }
      } catch (error) {
        desk.log.error('testing a group bot', error)
        return { Item1: false }
      }
    },
  }),
]

/** Robots in group chats of DingTalk, WeCom and Feishu, into which `pushToGroup` writes. */
export const groupBots: Area = { migrations: groupBotMigrations, answers: operations }
