/*
 * Puts the same messages through `forVisitor` and through `IS_SHOWN` in an in-memory SQLite
 * database, so that the two forms of the rule can't drift apart.
 */
import Database from 'better-sqlite3'
import { expect, it } from 'vitest'
import { msgType } from '@/contract/enums'
import type { Message } from '@/contract/message'
import { forVisitor, IS_SHOWN } from './forVisitor'

const { visitormsg, operatormsg, robotmsg, autoreply, keywordmsg } = msgType

it('hides the same from visitors in code and in SQL', () => {
  const contents = [
    {},
    ...[undefined, 0, 1, '1', 2].map((replytype) => ({ replytype })),
    { entsenshit: 1 },
    { entsenshit: 0, replytype: '2' },
    null,
  ].map((extra) => JSON.stringify({ content: 'Hello', extra: JSON.stringify(extra) }))
  // The subquery is named `m` and has just the two columns that the condition reads.
  const isShown = new Database(':memory:')
    .prepare(`SELECT ${IS_SHOWN} FROM (SELECT ? AS msgtype, ? AS content) m`)
    .pluck()
  const hidden: unknown[] = []
  for (const msgtype of [visitormsg, operatormsg, robotmsg, autoreply, keywordmsg])
    for (const content of [...contents, '{"content":"Hello"}', '{"content":"Hello","extra":"{"}']) {
      // Options that can't be parsed count as none on both sides, so such a message stays visible.
      const isHidden = !forVisitor({ msgtype, content } as Message)
      expect(!isShown.get(msgtype, content), `${msgtype} ${content}`).toBe(isHidden)
      if (isHidden) hidden.push(msgtype)
    }
  // Three contents are hidden for each of the two types: `replytype` as 1 and as '1', and
  // `entsenshit` as 1.
  expect(hidden).toEqual([operatormsg, autoreply].flatMap((type) => [type, type, type]))
})
