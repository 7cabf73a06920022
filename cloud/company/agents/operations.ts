/*
 * Lets signed-in agents change what is their own: status, card, login name, password, settings,
 * automatic replies and picture. The agent's id comes from the desk and not from the arguments, so
 * a call acts on the caller's account. Changes that others can see end in announceOperator, which
 * reads the row again and therefore has to follow the update.
 */
import { enumErrorCode, operatorStatus } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import { answers } from '../../area'
import { readableText, readSetting, saveSetting, storeText } from '@/cloud/ground/settings/records'
import { userSettingOf } from './generalSettings'
import { demandGoodPassword, hashPassword, isPassword } from './passwords'
import { announceOperator, demandLoginName } from './records'
import { setStatus } from './status'

/**
 * Offline is left out: a page that asks for it gets param_error. That status is set by the
 * presence code when connections are lost or the service stops.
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
      announceOperator(desk, agent.id)
    })
  },

  changeName(desk, name) {
    const { store, agent } = desk
    store.write(() => {
      // The agent's own id is excluded from the search for duplicates, so keeping the present name
      // passes.
      demandLoginName(desk, name, agent.id)
      store.run(store.query.updateTable('agents').set({ operatorname: name }).where('id', '=', agent.id))
      announceOperator(desk, agent.id)
    })
  },

  async changePassword({ store, agent }, current, next) {
    const { query } = store
    const row = store.first(query.selectFrom('agents').select('password').where('id', '=', agent.id))!
    // The current password is checked before the new one is judged, so a wrong one gives
    // password_error even if the new one is too weak as well. Nothing is stored until both checks
    // pass.
    if (!(await isPassword(current, row.password))) throw new ServiceError(enumErrorCode.password_error)
    demandGoodPassword(next)
    const password = await hashPassword(next)
    store.run(query.updateTable('agents').set({ password }).where('id', '=', agent.id))
  },

  getSettings: ({ store, agent }) => readSetting(store, 'generalsettings', agent.id),

  saveSettings({ store, hub, agent }, changed) {
    store.write(() => {
      // The changed keys lie over the stored ones, so a page may send a single setting and the
      // others stay as they were.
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
      // op stands after the spread and so replaces an op within the record: the text is stored for
      // the caller, whatever the page sent.
      for (const record of records) storeText(store, { ...record, op: agent.id })
    })
  },

  getInitConifg: (desk) => desk.configuration(desk),

  ready(desk) {
    // A page that was loaded anew has no conversation open.
    desk.chat.sync.setOpen(desk.agent.id)
    // Goes to the one session that reported ready, while saveSettings addresses the agent.
    desk.hub.toSid(desk.agent.sid, 'JSMain.ready', desk.configuration(desk))
    desk.refresh(desk)
  },
})

/**
 * A picture at the service's address followed by "faces/7.png" is stored as "faces/7.png", and
 * absolute() puts the current address in front again when it is read. Pictures from elsewhere keep
 * their full address.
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
