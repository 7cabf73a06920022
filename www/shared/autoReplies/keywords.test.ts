/*
 * Checks for Telegram and WeChat that saving a rule sends its switch only if it was moved. A rule
 * that was opened as on is saved untouched and then switched off, and the requests are kept for
 * comparison. Off is written as state 1 by one channel and as isopen 0 by the other.
 */
import { expect, it } from 'vitest'
import { replyKind, type ReplyRule } from '@/contract/autoReplies'
import { storedContents } from '@/www/shared/replyContents/contents'
import { keywordDraft } from './drafts'
import { keywordReplies } from './keywordRules'
import { weChatReplies } from './weChat'

const said = ['', ''] as const
const missing = { name: '', keywords: '', mostKeywords: '', repeated: '', contents: '' }
const content = JSON.stringify([{ contenttype: 0, content: 'Hi', cont: 'Hi' }])
const rule = { id: 3, rule_name: 'Hours', keyword: 'open', content, isopen: 1 } as ReplyRule

/** The replies of a channel, whose changes are kept. */
function openReplies(channel: 'Telegram' | 'WeChat') {
  const changes: Record<string, unknown>[] = []
  const change = async (given: object) => {
    changes.push({ ...given })
    // Means success to both: keywordReplies looks for error_code 0, weChatReplies for code 1.
    return { error_code: 0, code: 1 }
  }
  // Never settles, so the reload after a save needs no made-up page of rules.
  const find = () => new Promise<never>(() => {})
  const replies =
    channel === 'Telegram'
      ? keywordReplies({
          appid: 'a',
          requests: { find, add: change, change, remove: change },
          offers: [],
          files: {},
          missing,
          news: { saved: said, switched: said, removed: said, askRemove: '' },
        })
      : weChatReplies({
          appid: 'a',
          operations: { load: find, add: change, update: change, remove: change },
          codes: storedContents({ text: 0 }),
          offers: [],
          missing,
          askRemove: '',
        })
  return { changes, replies }
}

it.each([
  ['Telegram', 'state', 1],
  ['WeChat', 'isopen', 0],
] as const)('saves the switch of a rule on %s only if it was moved', async (channel, name, off) => {
  const { changes, replies } = openReplies(channel)
  const draft = keywordDraft(replies.read, rule)
  await replies.saveKeywords(draft, replyKind.keyword)
  // The copy still has wasOpen 1 from the draft, so isopen 0 counts as moved.
  await replies.saveKeywords({ ...draft, isopen: 0 }, replyKind.keyword)
  // A request without the key and one that has it as undefined both pass as not sent.
  expect(changes.map((change) => change[name])).toEqual([undefined, off])
})
