import {
  massState,
  memberState,
  type MassSendContent,
  type MassSendMember,
  type MassSendTask,
} from '@/contract/massSends'
import { readStored, type WhatsAppTemplate } from '@/contract/whatsAppTemplates'
import { Main_MultiLang } from '@/www/i18n/main'
import { WhatsApp_MultiLang } from '@/www/i18n/main/channels/whatsapp'
import { api } from '@/www/common/requests/api'
import { format } from '@/www/common/util/date'
import { htmlEncode } from '@/www/common/util/markup'
import { JSConfig } from '@/www/shared/config/config'
import { getNameAmongOthers, getOperatorName } from '@/www/shared/config/lookups'
import { isConfirmed, showConfirm, showErrorTip, showFailed, showSuccessTip } from '@/www/shared/prompts'
import { namedDays } from '@/www/shared/lists/dayRange'
import { pagedList, pageIn, rowOf } from '@/www/shared/lists/pagedList'

const { getLngStr, lookUp } = WhatsApp_MultiLang

/** A minute is as exact as a list needs it; there may be none yet. */
export const minuteOf = (time: number): string => (time ? format(time, 'YYYY-MM-DD hh:mm') : '-')

const massStates = () => [
  { id: massState.waiting, name: getLngStr('message_3') },
  { id: massState.sending, name: getLngStr('message_4') },
  { id: massState.completed, name: getLngStr('message_5') },
  { id: massState.cancelled, name: getLngStr('message_6') },
]
export const massStateName = (state: number): string =>
  massStates().find(({ id }) => id === state)?.name ?? ''

const all = () => ({ id: '-1', name: Main_MultiLang.getLngStr('all') })
export const massStateOptions = () => [
  all(),
  ...massStates().map(({ id, name }) => ({ id: String(id), name })),
]

const memberNames: Record<number, 'message_3' | 'message_5' | 'message_33'> = {
  [memberState.waiting]: 'message_3',
  [memberState.sent]: 'message_5',
  [memberState.failed]: 'message_33',
}
export const memberStateName = (state: number): string =>
  memberNames[state] ? getLngStr(memberNames[state]) : ''

/** The service knows them by their places. */
export const memberStateOptions = () => [
  all(),
  ...(['message_3', 'message_4', 'message_5', 'message_33'] as const).map((text, place) => ({
    id: String(place),
    name: getLngStr(text),
  })),
]

/** Also who has left the company. */
export const creatorOptions = () => {
  const { OperatorList = [], FormerOperatorList = [] } = JSConfig
  return [...OperatorList, ...FormerOperatorList].map(({ id }) => ({
    id: String(id),
    name: getNameAmongOthers(id),
  }))
}

/** What the chips and the search box above the tasks hold. */
export const newMassFilter = () => ({ state: '', creator: '', days: '', name: '' })
/** One template, or one number of the company's. */
type Used = { tempid: number } | { appid: string }
type MassFilter = ReturnType<typeof newMassFilter> & Partial<Used>

async function findTasks({ days, state, ...search }: MassFilter, page: number, size: number) {
  const query = { ...search, ...namedDays(days), state: state || '-1', page, size }
  return pageIn<MassSendTask>(await api.invoke('hostWhatsApp', 'post masslist', query), page, size)
}

type Question = Parameters<typeof getLngStr>[0]

/** Asks before a template or a number changes or goes, with a text of its own where tasks still wait to be sent with it. */
export async function isConfirmedFor(used: Used, usual: Question, waiting: Question): Promise<boolean> {
  const search = { ...newMassFilter(), state: String(massState.waiting), ...used }
  const count = (await findTasks(search, 1, 1))?.total
  if (count === undefined) {
    showFailed()
    return false
  }
  return isConfirmed(count ? getLngStr(waiting, count) : getLngStr(usual))
}

export const massList = () => pagedList(findTasks)
export const findTask = (id: number) => rowOf((page, size) => findTasks(newMassFilter(), page, size), id)

/** Asks before customers get a template again that a colleague has sent them since a time. */
export async function maySendAgain(
  tempid: number,
  recipients: readonly string[],
  since: number,
): Promise<boolean> {
  const { rows = [] } = (await findTasks({ ...newMassFilter(), tempid }, 1, 10)) ?? {}
  for (const { createtime, creator, title, sendercontent } of rows) {
    const reached = new Set(readStored<string[]>(sendercontent, []))
    const twice = recipients.filter((number) => reached.has(number)).length
    if (createtime >= since && twice)
      return isConfirmed(
        getLngStr('mass_twice', htmlEncode(getOperatorName(creator)), htmlEncode(title), twice),
      )
  }
  return true
}

/** Why a recipient was left out: in our words, or in those of the provider. */
export const reasonOf = ({ reason }: Pick<MassSendMember, 'reason'>): string =>
  lookUp(`sending_${reason}`) || reason || Main_MultiLang.getLngStr('unknown')

/** A part of a task's recipients: which state they are in, and a part of their numbers. */
export const newMemberFilter = () => ({ state: '', name: '' })

export const memberList = ({ id: massid, appid }: MassSendTask) =>
  pagedList<ReturnType<typeof newMemberFilter>, MassSendMember>(async ({ state, name }, page, size) => {
    const query = { massid, appid, state: state || '-1', name, page, size }
    const { error_code, data } = await api.invoke('hostWhatsApp', 'post memberslist', query)
    return error_code ? undefined : { rows: data.members, total: data.count, page, size }
  })

export const contentOf = ({ content }: Pick<MassSendTask, 'content'>): MassSendContent =>
  readStored<MassSendContent>(content, { tempid: '' })

/** The template of a task; it tells when there is none. */
export async function templateOf({ tempid }: MassSendContent): Promise<WhatsAppTemplate | undefined> {
  if (!tempid) return undefined
  const answer = await api.invoke('hostWhatsApp', 'post gettemp', { id: tempid }).catch(() => undefined)
  if (answer?.error_code === 0) return answer.data.model
  showErrorTip(getLngStr('message_51'))
  return undefined
}

/** What ends a task, with its question and what came of it. */
const ends = {
  cancel: ['post cancelmass', 'message_45', 'message_47', 'message_48'],
  delete: ['post delmass', 'message_46', 'message_49', 'message_50'],
} as const

/** Cancels or deletes a task once the agent agrees; `then` follows when that is done. */
export function endMassSend(end: keyof typeof ends, { id }: MassSendTask, then: () => void): void {
  const [request, question, done, failed] = ends[end]
  showConfirm('', getLngStr(question), async () => {
    const { error_code } = await api.invoke('hostWhatsApp', request, { id })
    if (error_code) return showErrorTip(getLngStr(failed))
    showSuccessTip(getLngStr(done))
    then()
  })
}
