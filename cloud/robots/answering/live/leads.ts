import { usualSkills } from '@/contract/robots'
import { robot } from '@/cloud/conversations/chat/acts/by'
import { knownOfCustomer, learnOfCustomer } from '@/cloud/crm/customers/learning'
import { keepAsCustomer } from '@/cloud/crm/customers/records'
import { hasBot, pushToGroup } from '@/cloud/company/groupBots/push'
import { job } from '@/cloud/ground/jobs/job'
import type { Office } from '../../../office'
import { robotOf } from '../../aiEmployees/robots'
import { readSetting } from '@/cloud/ground/settings/records'
import { companyOf } from '@/cloud/company/profile/shown'
import { keepInMind, remember } from '../memory'
import type { Served } from './speaking'

export const pushingLead = job<{ botid: number; text: string }>({
  name: 'lead to a group',
  tries: 5,
  work: (office, { botid, text }) => pushToGroup(office, botid, text),
})

function knownOf(office: Office, { visitorid, robotid }: Served) {
  const skill = { ...usualSkills.cluepush, ...readSetting(office.store, 'skills_config', robotid).cluepush }
  const customer = knownOfCustomer(office.store, visitorid)
  const known = skill.fields.flatMap(({ name, label }) =>
    customer[name] ? `${label}：${customer[name]}` : [],
  )
  return { skill, known }
}

/** The chosen details that nobody has told yet. */
export function missingLeads(
  { store }: Office,
  { visitorid, robotid }: Pick<Served, 'visitorid' | 'robotid'>,
) {
  const { enabled, fields = [] } = readSetting(store, 'skills_config', robotid).cluepush
  const customer = knownOfCustomer(store, visitorid)
  return enabled ? fields.filter(({ name }) => !customer[name]) : []
}

/**
 * Keeps those of the chosen details that somebody has told. What the same conversation told before is corrected, unless
 * somebody else has changed it since.
 */
export function gather(office: Office, talk: Served, told: Record<string, string>): void {
  const { store } = office
  const { visitorid, sessionid, robotid } = talk
  const { enabled, fields = [] } = readSetting(store, 'skills_config', robotid).cluepush
  const given = fields.flatMap(({ name }) => (told[name] ? [[name, told[name]] as const] : []))
  if (!enabled || !given.length) return
  const memory = remember(store, sessionid)
  const { leads = { robotid, told: 0 } } = memory
  const before = knownOfCustomer(store, visitorid)
  const news = given.filter(([name, value]) => before[name] !== value)
  if (news.some(([name]) => !before[name])) keepAsCustomer(office, visitorid, robot(robotid))
  learnOfCustomer(office, visitorid, Object.fromEntries(news), leads.own && [leads.own])

  const now = knownOfCustomer(store, visitorid)
  const kept = given.filter(([name, value]) => now[name] === value)
  const isCorrected = kept.some(([name, value]) => before[name] && before[name] !== value)
  const own = { ...leads.own, ...Object.fromEntries(kept) }
  // The group hears of a correction as of one more detail.
  const heard = isCorrected ? Math.min(leads.told, knownOf(office, talk).known.length - 1) : leads.told
  keepInMind(store, sessionid, { ...memory, leads: { ...leads, told: heard, own } })
}

/** What is known of a customer from before is no news. */
export function countKnown(office: Office, talk: Served): void {
  const leads = { robotid: talk.robotid, told: knownOf(office, talk).known.length }
  keepInMind(office.store, talk.sessionid, { ...remember(office.store, talk.sessionid), leads })
}

/**
 * Pushes to the group what the visitor has told of themselves: at each detail, or once nothing is missing. While the group's
 * robot is deleted nothing counts as told, so that the one chosen in its place hears of it.
 */
export function tellLeads(office: Office, talk: Served, isOver = false): void {
  const { skill, known } = knownOf(office, talk)
  const botid = skill.channel?.id
  const memory = remember(office.store, talk.sessionid)
  if (!skill.enabled || known.length <= (memory.leads?.told ?? 0)) return
  if (!botid || !hasBot(office, botid)) return
  const isWhole = known.length === skill.fields.length
  if (skill.mode && !isWhole && !(isOver && skill.fallback)) return
  const name = robotOf(office, talk.robotid)?.name ?? ''
  const title = companyOf(office).language === 'en' ? 'New lead' : '客资推送'
  office.jobs.add(pushingLead, { botid, text: [`${title} · ${name}`, ...known].join('\n') })
  const leads = { ...memory.leads, robotid: talk.robotid, told: known.length }
  keepInMind(office.store, talk.sessionid, { ...memory, leads })
}
