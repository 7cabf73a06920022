/*
 * Runs sync data through JSChat and checks what the agent gets to hear, see and have read out. The
 * sound is caught by a spy on `playFile`, the pop-up and its text among the messages sent to the
 * host, and the spoken words in `prompts.news`.
 */
import { expect, it, vi } from 'vitest'
import { audioTip } from '@/www/shared/audio/audioTip'
import { remind as reminders, type RemindSettings } from '@/www/views/main/reminders/remind'
import { prompts } from '@/www/shared/prompts'
import { JSChat } from '../JSChat'
import { openWorkbench } from '../testing'

/**
 * The numbers are part of the texts, so the cases below must use 3 messages, 2 conversations and 1
 * request wherever a text is expected.
 */
const [message, chat, wait] = ['收到 3 条客人消息', '新到 2 个对话', '收到 1 个对话请求']
/**
 * Every setting at 0, so that a case switches on just what it spreads over this.
 */
const nothing = Object.fromEntries(
  Object.keys(reminders._default).map((key) => [key, 0]),
) as unknown as RemindSettings

// Each row gives the counts of messages, conversations and requests, the settings or undefined for
// the defaults, the id of the one sound, and what the host is told.
it.each<[string, number[], Partial<RemindSettings> | undefined, string | undefined, object | undefined]>([
  [
    'all that is new, with the sound of messages',
    [3, 2, 1],
    undefined,
    'msg',
    { tip: [message, chat, wait].join('\n'), pop: 1 },
  ],
  ['a request alone', [0, 0, 1], undefined, 'wait', { tip: wait, pop: 1 }],
  [
    'only what the agent wants to hear',
    [3, 2, 0],
    { ...nothing, chatsound: 1, chatsoundtype: 1 },
    'chat',
    undefined,
  ],
  ['only what the agent wants to see', [3, 2, 0], { ...nothing, msgtip: 1 }, undefined, { tip: message }],
  [
    'no sound for a type without one',
    [3, 0, 0],
    { ...nothing, msgsound: 1, msgsoundtype: 99 },
    undefined,
    undefined,
  ],
  ['nothing when nothing is new', [0, 0, 0], undefined, undefined, undefined],
])('tells %s', async (_what, [newmsg, NewChat, NewWait], settings, sound, told) => {
  const { sent } = await openWorkbench()
  const play = vi.spyOn(audioTip, 'playFile').mockReturnValue(audioTip)
  // Calls of earlier cases would otherwise still be counted.
  play.mockClear()
  reminders.setting = settings ? (settings as RemindSettings) : reminders._default
  const times = { lastmsgtime: 1, heardtime: 1 }
  const state = { visitorid: 'a', lastmsg: '', ...times, unread: 0, vcount: 0, ocount: 0, newmsg }
  JSChat.syncData({ States: [state], NewChat, NewWait })
  expect(play.mock.calls.map(([, options]) => options?.id)).toEqual(sound ? [sound] : [])
  expect(sent.filter(([name]) => name === 'remind')).toEqual(told ? [['remind', told]] : [])
})

it('tells screen readers of new conversations in words, whatever the agent wants to hear or see', async () => {
  await openWorkbench()
  reminders.setting = nothing
  JSChat.syncData({ NewChat: 2 })
  expect(prompts.news.text).toBe(chat)
  JSChat.syncData({ NewWait: 1 })
  expect(prompts.news.text).toBe(wait)
})
