/*
 * Draws random changes to a simulated company's settings, accounts, automations and AI employee,
 * and tells each as a sentence for the story. Acts of an administrator go through the window that
 * `atWork` finds and give no sentence when there is none; the others call the cloud's functions
 * with the office directly. `play` hands every act a `Chance` made from the step's own number, so
 * the same step draws the same values again as long as the order of the draws stays as it is. What
 * is changed here is judged afterwards by the rules, not by the acts.
 */
import { accessway } from '@/contract/enums'
import { settingRecord } from '@/contract/settings'
import { bindAccount, unbindAccount } from '@/cloud/channels/accounts/accounts'
import { reachOut } from '@/cloud/conversations/chat/acts/reachOut'
import { readSetting, saveSetting } from '@/cloud/ground/settings/records'
import { atWork, isWeb, type Act } from './act'
import { said, type Guest } from './company'

/**
 * The value is a JSON text with the same `shop…` name that `bind` gives as appid, so both
 * spellings have to change together.
 */
const lineToService = {
  id: 1,
  name: 'LINE',
  type: 0,
  conditions: [
    { match_type: 0, option: 2, sub_type: accessway.line, value: JSON.stringify([`shop${accessway.line}`]) },
  ],
  targets: [{ gid: 2, oid: -1 }],
}

/**
 * Pairs of a rule's name and a whole value for it. One pair is drawn at a time, so a rule with
 * three pairs, such as `allotcustom`, comes up more often than one with two. Values that undo
 * others stand beside them, so that a rule can also be switched back during a play.
 */
const choices = [
  ['allotcustom', { enable: 1, rules: [{ ...lineToService, unmatch: 1 }] }],
  ['allotcustom', { enable: 1, rules: [{ ...lineToService, unmatch: 0 }] }],
  ['allotcustom', { enable: 0, rules: [] }],
  ['allotbasescheme', 1],
  ['allotbasescheme', 2],
  ['chatautoend', { web: 1, webtime: 10, third: 1, thirdtime: 10 }],
  ['chatautoend', { web: 0, webtime: 10, third: 0, thirdtime: 10 }],
  [
    'allotdlytrans',
    {
      enable: 1,
      rules: [
        { id: 1, seconds: 60, gid: 0 },
        { id: 2, seconds: 120, gid: 2 },
      ],
    },
  ],
  ['allotdlytrans', { enable: 0, rules: [] }],
  ['opofflineautoend', 0],
  ['opofflineautoend', 1],
  ['opofflineautoend', 2],
  ['queueset', { tip: { default: 'You are number [number]' }, limit: 20, enable: 1 }],
  ['queueset', { tip: { default: 'You are number [number]' }, limit: 20, enable: 0 }],
  ['vcwautoend', 0],
  ['vcwautoend', 1],
  ['allotrepeat', 0],
  ['allotrepeat', 1],
  ['allotprotect', 0],
  ['allotprotect', 1],
  ['nomsgfilter', 0],
  ['nomsgfilter', 1],
  ['allotselchat', 0],
  ['allotselchat', 1],
  ['tchangeowner', 0],
  ['tchangeowner', 1],
  ['evatauto', 0],
  ['evatauto', 1],
] as const

/** What administrators and the company change. */
export const officeActs: Record<string, Act> = {
  massSend({ desk, guests }, chance) {
    // A guest without a live conversation has no `isblack` to read and stays in, so the company
    // can also write to somebody it isn't talking with.
    const isMeant = (guest: Guest) => !isWeb(guest) && !desk.office.chat.live.get(guest.id)?.isblack
    const guest = chance.of(guests.filter(isMeant))
    if (!guest) return
    // The text has to be `said.sale` itself: the rule about stored answers looks for these very
    // words to know that the company has turned to something else.
    reachOut(desk.office, guest.id, { contenttype: 0, content: JSON.stringify({ content: said.sale }) })
    return `the company writes to ${guest.id}`
  },
  // Doesn't ask whether the account is bound, so it can come twice in a row. Should the service
  // refuse with a `ServiceError` that isn't among the `mistakes` of `play`, the play goes on.
  unbind({ desk }, chance) {
    const kind = chance.of([accessway.line, accessway.whatsapp])!
    unbindAccount(desk.office, 0, kind, `shop${kind}`)
    return `account ${kind} is unbound`
  },
  // Takes the appid that `unbind` uses for the same kind, so the two acts take turns on the same
  // accounts, however often they come.
  bind({ desk }, chance) {
    const kind = chance.of([accessway.line, accessway.whatsapp])!
    bindAccount(desk.office, 0, { kind, appid: `shop${kind}`, appname: 'Shop' })
    return `account ${kind} is bound`
  },
  // With nobody at work `window` is undefined: the call is skipped, and the act returns undefined,
  // which adds nothing to the story.
  async changeRule(company, chance) {
    const { name, window } = atWork(company, chance) ?? {}
    const [rule, value] = chance.of(choices)!
    await window?.call('hostSettings', 'saveSettingWith', settingRecord(rule, value as never) as never)
    return window && `${name} sets ${rule} to ${JSON.stringify(value)}`
  },
  async changeAutomation(company, chance) {
    const { name, window } = atWork(company, chance) ?? {}
    const place = chance.below(company.automations.length)
    // 1 switches off and 0 switches on, here as for the AI employee below.
    const state = chance.below(2)
    await window?.call('hostAutomation', 'post edit/state', {
      id: company.automations[place],
      state,
    } as never)
    return window && `${name} switches automation ${place} ${state ? 'off' : 'on'}`
  },
  async switchRobot(company, chance) {
    const { name, window } = atWork(company, chance) ?? {}
    const { robotid, desk } = company
    // Read from the store rather than remembered, because `changeRobot` switches the same row. A
    // stored 1 means off and is answered with 0, which switches on; a stored 0 becomes 1.
    const isOff = desk.office.store.statement('SELECT state FROM robots WHERE id = ?').pluck().get(robotid)
    const state = isOff ? 0 : 1
    await window?.call('hostRobotFlow', 'post base/enabled', { id: robotid, state } as never)
    return window && `${name} switches the AI employee ${state ? 'off' : 'on'}, as it was`
  },
  async changeRobot(company, chance) {
    const { name, window } = atWork(company, chance) ?? {}
    // Has to come before the settings are saved: they go straight to the store and not through the
    // window, so they would change even with nobody at work.
    if (!window) return
    // `mode` only shows in the story while `state` is 0: state 0 with mode 1 reads "on, before
    // agents", state 0 with mode 0 "on, instead of agents", and state 1 "off" either way.
    const [state, mode] = [chance.below(2), chance.below(2)]
    const { robotid } = company
    const hours = [{ week: 1, times: ['09:00-18:00'] }]
    const reception = {
      target: { kind: 0 },
      worktime: chance.is(0.8) ? { type: 0 } : { type: 1, rules: hours },
      reception: { mode, sub: chance.below(2) },
      humanlike: { enabled: chance.below(2), rhythm: chance.below(3), typing: 1 },
    }
    const { store } = company.desk.office
    const fallbackaction = chance.of([0, 1] as const)!
    // The saved record replaces the stored one, so what was read is spread first and only
    // `fallbackaction` is laid over it.
    saveSetting(
      store,
      'dialog_process',
      { ...readSetting(store, 'dialog_process', robotid), fallbackaction },
      robotid,
    )
    const transfer = { enabled: 1, requestmanual: chance.of([0, 1] as const)! } as const
    saveSetting(
      store,
      'skills_config',
      { ...readSetting(store, 'skills_config', robotid), transfer },
      robotid,
    )
    const param = { robotid, paramname: 'reception_basic', paramvalue: JSON.stringify(reception) }
    await window.call('hostRobotFlow', 'post param/set', param as never)
    // Comes last, so that an AI employee who is switched on here already has the settings drawn
    // above.
    await window.call('hostRobotFlow', 'post base/enabled', { id: robotid, state } as never)
    return `${name} switches the AI employee ${state ? 'off' : mode ? 'on, before agents' : 'on, instead of agents'}`
  },
}
