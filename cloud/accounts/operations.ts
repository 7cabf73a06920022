/*
 * Carries out what signed-in agents ask about their own account, from status and name to password,
 * settings and picture. The handlers take the agent's id from the desk and not from the arguments,
 * so a request can't name somebody else. Changes to card, name or picture are stored and then
 * announced within one write, and refusals are thrown as `ServiceError`.
 */
import { enumErrorCode, operatorStatus } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import { hasSpecialSymbol } from '@/www/modules/common/util/string'
import { verifyPassword } from '@/www/modules/common/util/validate'
import { answers } from '../area'
import { readableText, readSetting, saveSetting, storeText } from '../settings/records'
import { userSettingOf } from './generalSettings'
import { hashPassword, isPassword } from './passwords'
import { announceOperator } from './records'
import { setStatus } from './status'

/**
 * Offline is missing on purpose of the check below: agents can't choose it, while `connectionLost`
 * sets it when a window stays away.
 */
const CHOSEN_STATUSES: number[] = [
  operatorStatus.online,
  operatorStatus.leave,
  operatorStatus.busy,
  operatorStatus.hide,
]

export const accountOperations = answers('hostMain', {
  changeStatus(desk, status, reason) {
    if (!CHOSEN_STATUSES.includes(status) || reason < 0 || reason > 4) throw new ServiceError('param_error')
    setStatus(desk, desk.agent.id, status, reason)
  },

  updateOperatorInfo(desk, card) {
    const { store, agent } = desk
    store.write(() => {
      store.run(store.query.updateTable('agents').set(card).where('id', '=', agent.id))
      // Comes after the update, because the announcement reads the agent's row again and would
      // otherwise send the old card.
      announceOperator(desk, agent.id)
    })
  },

  changeName(desk, name) {
    const { store, agent } = desk
    // Blanks at either end are refused, not cut off, so the agent learns that the name wasn't
    // accepted as typed.
    if (name !== name.trim() || hasSpecialSymbol(name)) throw new ServiceError('operatorname_illegal')
    store.write(() => {
      const { query } = store
      const other = query
        .selectFrom('agents')
        .select('id')
        .where('operatorname', '=', name)
        .where('deleted', '=', 0)
      // Sign-in finds agents by this name, so two who aren't deleted must not share it. The
      // agent's own row is left out, or saving an unchanged name would fail. Names of deleted
      // agents are free again.
      if (store.first(other.where('id', '!=', agent.id))) throw new ServiceError('operatorname_invalid')
      store.run(query.updateTable('agents').set({ operatorname: name }).where('id', '=', agent.id))
      announceOperator(desk, agent.id)
    })
  },

  async changePassword({ store, agent }, current, next) {
    const { query } = store
    const row = store.first(query.selectFrom('agents').select('password').where('id', '=', agent.id))!
    // The current password is checked before the new one, so a caller who doesn't know it hears
    // nothing about the rules for the next.
    if (!(await isPassword(current, row.password))) throw new ServiceError(enumErrorCode.password_error)
    if (next !== next.trim() || next.length < 8 || next.length > 16 || !verifyPassword(next)) {
      throw new ServiceError('param_error')
    }
    const password = await hashPassword(next)
    store.run(query.updateTable('agents').set({ password }).where('id', '=', agent.id))
  },

  getSettings: ({ store, agent }) => readSetting(store, 'generalsettings', agent.id),

  saveSettings({ store, hub, agent }, changed) {
    store.write(() => {
      // Reads within the write and merges, since the settings are saved as a whole. The window
      // then gets the merged result, not just the changed keys.
      const settings = { ...readSetting(store, 'generalsettings', agent.id), ...changed }
      saveSetting(store, 'generalsettings', settings, agent.id)
      hub.toAgent(agent.id, 'JSMain.updateUserSetting', userSettingOf(settings))
    })
    return true
  },

  loadPersonalAutoReply: ({ store, agent }) => ({
    oautoreply: readableText(store, 'oautoreply', agent.id) ?? '',
    oleavereply: readableText(store, 'oleavereply', agent.id) ?? '',
  }),

  updatePersonalAutoReply({ store, agent }, records) {
    store.write(() => {
      // `op` stands last so that it overrides one that a record may bring along: the text lands
      // with this agent.
      for (const record of records) storeText(store, { ...record, op: agent.id })
    })
  },

  getInitConifg: (desk) => desk.configuration(desk),

  ready(desk) {
    // A page that was loaded anew has no conversation open.
    desk.chat.sync.setOpen(desk.agent.id)
    // Goes to the window that reported ready, not to the agent's other ones, and before the
    // refresh that follows.
    desk.hub.toSid(desk.agent.sid, 'JSMain.ready', desk.configuration(desk))
    desk.refresh(desk)
  },
})

/**
 * A picture below the service's own address is stored without that address, and `absolute` puts
 * the current one in front when it is read. A picture from elsewhere keeps its full address.
 */
export const accountHostOperations = answers('hostSelf', {
  setAvatar(desk, picture) {
    const { store, agent, address } = desk
    // The service's own address may be another one after the next start.
    const avatar = picture.startsWith(address) ? picture.slice(address.length) : picture
    store.write(() => {
      store.run(store.query.updateTable('agents').set({ avatar }).where('id', '=', agent.id))
      announceOperator(desk, agent.id)
    })
  },
})
