/*
 * Takes a list of rows into the company's replies or the agent's own, creating groups as they are
 * needed. `importRows` loads what the owner already has into lookup structures, and `problemOf`
 * then checks and adds one row at a time, updating them as it goes. Everything happens in one
 * write, and the owner's windows are offered the result once at the end rather than for each row.
 * An import that takes no row fails and carries the reasons in the error's details.
 */
import {
  fastReplyContents,
  isFastReplyContent,
  type ButtonCopy,
  type FastReplyKind,
  type ImportedReply,
  type ImportOutcome,
  type ImportProblem,
} from '@/contract/quickReplies'
import { MOST_BUTTONS, MOST_REPLIES } from '@/contract/quickReplyLimits'
import { ServiceError } from '@/contract/serviceError'
import { answers } from '../../area'
import type { Desk } from '../../office'
import { addGroup } from './groups'
import { offerAnew } from './readers'
import { COMPANY, readButtons, readReplies, requireOwner } from './records'
import { addReply, countReplies } from './replies'

/** Copies of the quick buttons with these titles; nothing when one of them doesn't exist. */
function buttonsNamed(titles: readonly string[], all: readonly ButtonCopy[]): string | undefined {
  // An empty list gives '' and is fine; `undefined` is kept for failure, and the caller tells the
  // two apart. Where several buttons share a title, the first one counts.
  const found = titles.map((title) => all.find((button) => button.title === title))
  if (found.length > MOST_BUTTONS || found.includes(undefined)) return undefined
  return found.length ? JSON.stringify(found) : ''
}

/** The same text for the same reply, in whatever order its content names its fields. */
function key(groupid: number, title: string, kind: FastReplyKind, content: string): string {
  // Parsing rebuilds the object in the field order of its form, so `{"a":1,"b":2}` and
  // `{"b":2,"a":1}` give one key. Kinds without a form are compared as plain text.
  const form = fastReplyContents[kind as keyof typeof fastReplyContents]
  return JSON.stringify([groupid, title, kind, form ? form.parse(JSON.parse(content)) : content])
}

/** Adds what it can of the rows, in their order, and tells why it left out each of the others. */
function importRows(desk: Desk, ownerid: number, rows: readonly ImportedReply[]): ImportOutcome {
  const { groups, replys } = readReplies(desk, ownerid)
  const groupIds = new Map(groups.map(({ id, name }) => [name, id]))
  const known = new Set(
    replys.map((reply) => key(reply.groupid, reply.title, reply.contenttype, reply.content)),
  )
  // Filled from the replies that were there before and not added to later, so `alike` counts
  // clashes with older replies, not between rows of the same import.
  const titles = new Set(replys.map(({ groupid, title }) => `${groupid} ${title}`))
  let alike = 0
  const allButtons = readButtons(desk).map(({ remark: _remark, seq: _seq, ...copy }) => copy)
  let room = MOST_REPLIES - countReplies(desk, ownerid)

  // Not a mere check: when it returns `undefined`, the row has been added. Tests run from the
  // group to the room left, and the first that fails names the problem.
  const problemOf = (row: ImportedReply): ImportProblem | undefined => {
    const group = row.group.trim()
    const title = row.title.trim()
    if (!group) return 'group'
    if (!title) return 'title'
    if (row.contenttype === null) return 'kind'
    // Must come before `key`, which parses the content and would throw on malformed JSON, ending
    // the whole import instead of refusing one row.
    if (!isFastReplyContent(row.contenttype, row.content)) return 'content'
    const buttons = row.contenttype <= 1 ? buttonsNamed(row.buttons, allButtons) : ''
    if (buttons === undefined) return 'buttons'
    const groupid = groupIds.get(group)
    if (groupid && known.has(key(groupid, title, row.contenttype, row.content))) return 'exists'
    if (room <= 0) return 'full'

    // A missing group is created only now, when the row has passed every test, so refused rows
    // leave no empty groups behind. Storing its id lets later rows with the same group name join
    // it.
    const into = groupid ?? addGroup(desk, ownerid, group).id
    groupIds.set(group, into)
    addReply(desk, ownerid, into, { ...row, title, contenttype: row.contenttype, buttons })
    if (titles.has(`${into} ${title}`)) alike++
    known.add(key(into, title, row.contenttype, row.content))
    room--
    return undefined
  }

  const refused = rows.flatMap((row) => {
    const problem = problemOf(row)
    return problem ? [{ row: row.row, problem }] : []
  })
  return { taken: rows.length - refused.length, alike, refused }
}

export const importOperations = answers('hostSelf', {
  importReplies(desk, scope, rows) {
    const ownerid = scope === 0 ? COMPANY : desk.agent.id
    requireOwner(desk, ownerid)
    return desk.store.write(() => {
      const outcome = importRows(desk, ownerid, rows)
      // An empty list of rows ends here too, since it also takes nothing.
      if (!outcome.taken) throw new ServiceError('data_error', { ...outcome })
      offerAnew(desk, ownerid)
      return outcome
    })
  },
})
