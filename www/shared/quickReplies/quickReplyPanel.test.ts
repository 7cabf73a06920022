/*
 * Checks how quick replies are grouped, which owner's list opens first, which search answer wins,
 * and how a reply's text reaches the box or the message. Each panel gets a stub with just the
 * screen members that its test uses. The searches resolve by hand, so the test decides the order
 * of the answers.
 */
import { expect, it, vi } from 'vitest'
import type { FastReply, FastReplyGroup, FastReplyPage } from '@/contract/quickReplies'
import { quickReplyPanel, shownGroups } from './quickReplyPanel'
import { replyContent } from './replyContent'

const group = (id: number, op: number, seq: number) =>
  ({ id, op, seq, name: `group ${id}` }) as FastReplyGroup
const reply = (id: number, groupid: number, ownerid: number, seq = id) =>
  ({ id, groupid, ownerid, seq, title: `reply ${id}` }) as FastReply

it('shows the groups of each owner in order, without empty ones', () => {
  // Group 4 is left out because its one reply has owner 8, not 7, and reply 6 points to group 9,
  // which isn't listed.
  const page = {
    groups: [group(1, 7, 2), group(2, 7, 1), group(3, 0, 1), group(4, 7, 3)],
    // The last two belong to a colleague and to a group that was deleted.
    replys: [
      reply(1, 1, 7, 2),
      reply(2, 1, 7, 1),
      reply(3, 2, 7),
      reply(4, 3, 0),
      reply(5, 4, 8),
      reply(6, 9, 7),
    ],
  }
  const shown = (owner: 'personal' | 'enterprise') =>
    shownGroups(page, owner).map(({ id, replys }) => [id, ...replys.map((entry) => entry.id)])
  expect(shown('personal')).toEqual([
    [2, 3],
    [1, 2, 1],
  ])
  expect(shown('enterprise')).toEqual([[3, 4]])
})

it('begins with the company’s where an agent has none, until they choose', () => {
  const panel = quickReplyPanel({} as never)
  const groups = [group(1, 7, 1), group(2, 0, 1)]
  // All calls share one panel, so the owner is worked out anew for each page until `choose` fixes
  // it.
  const ownerOf = (...replys: FastReply[]) => {
    panel.setPage({ groups, replys })
    return panel.owner
  }
  expect([ownerOf(), ownerOf(reply(1, 2, 0)), ownerOf(reply(1, 2, 0), reply(2, 1, 7))]).toEqual([
    'personal',
    'enterprise',
    'personal',
  ])
  panel.choose('personal')
  expect(ownerOf(reply(1, 2, 0))).toBe('personal')
})

it('shows what fits the newest word, also when newer replies arrive meanwhile', async () => {
  const answers: ((page: FastReplyPage) => void)[] = []
  const search = vi.fn((_word: string) => new Promise<FastReplyPage>((resolve) => answers.push(resolve)))
  const quickReply = quickReplyPanel({ search } as never)
  const searches = [quickReply.search('a'), quickReply.search('ab')]
  // With a keyword set, this page isn't shown: `setPage` searches for "ab" again, which makes the
  // third entry in `answers`.
  quickReply.setPage({ groups: [], replys: [reply(1, 1, 7)] })
  expect(search).toHaveBeenLastCalledWith('ab')
  // The newest search answers first; the two older answers come after it and must not replace
  // reply 3.
  answers[2]!({ groups: [], replys: [reply(3, 1, 7)] })
  answers[0]!({ groups: [], replys: [reply(2, 1, 7)] })
  answers[1]!({ groups: [], replys: [] })
  await Promise.all(searches)
  expect(quickReply.page.replys.map(({ id }) => id)).toEqual([3])
})

it('sends and quotes what was typed without formats as it was typed', () => {
  const box = { isShown: () => true, setValue: vi.fn(), appendValue: vi.fn() }
  const panel = quickReplyPanel({ box } as never)
  const replies = [
    { contenttype: 0, content: '<L> 宽<2米\n&lt;' },
    { contenttype: 1, content: '<p><b>&lt;L&gt;</b></p>' },
    { contenttype: 1, content: '<p>See the <a href="https://x.test/?a=1&amp;b=2">map</a></p>' },
  ] as FastReply[]
  for (const one of replies) panel.quote(one)
  // What stands in a box that is hidden, as from a blocked visitor, can't be seen to be replaced.
  box.isShown = () => false
  panel.quote(replies[0]!)
  // Three calls for four quotes: the hidden box took none. Kind 0 keeps its "&lt;" as typed, while
  // kind 1 is decoded and its link written out.
  expect(box.setValue.mock.calls).toEqual([
    ['<L> 宽<2米\n&lt;'],
    ['<L>'],
    ['See the map (https://x.test/?a=1&b=2)'],
  ])
  // As a message, plain text is escaped instead: "<L>" becomes "&lt;L>", the typed "&lt;" becomes
  // "&amp;lt;", and the line break turns into a tag, or a space in `lastmsg`.
  expect(replies.slice(0, 2).map(replyContent)).toMatchObject([
    { content: { content: '&lt;L> 宽<2米<br>&amp;lt;' }, lastmsg: '&lt;L> 宽&lt;2米 &amp;lt;' },
    { content: { content: '<p><b>&lt;L&gt;</b></p>' }, lastmsg: '<p><b>&lt;L&gt;</b></p>' },
  ])
})
