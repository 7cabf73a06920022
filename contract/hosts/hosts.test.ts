/*
 * Checks the declarations of the host objects without running a host: it reads `form`, `callback`,
 * `answers` and `takes` from them and parses sample arguments. The first check walks over every
 * operation in `hosts`, the others pick single ones.
 */
import { describe, expect, it } from 'vitest'
import { hosts } from '.'
import { bytesAsText } from '../bytes'
import type { Operation } from '../operation'

/**
 * Widened to plain records, so that optional parts such as `callback` can be read from any
 * operation. The objects in `windowHosts` aren't among them.
 */
const declared: Record<string, Record<string, Operation>> = hosts
const operations = Object.entries(declared).flatMap(([object, members]) =>
  Object.entries(members).map(([name, operation]) => ({ name: `${object}.${name}`, operation })),
)

describe('answers of notifications', () => {
  it('have a form wherever they have a place, or a failure would arrive as a success', () => {
    // Each `!` turns a part into whether it is absent, so `!==` finds operations that have just
    // one of the two. Having both or neither passes.
    const halves = operations.filter(
      ({ operation }) => operation.form === 'send' && !operation.callback !== !operation.answers,
    )
    // Comparing names instead of a count makes a failure list the operations at fault.
    expect(halves.map(({ name }) => name)).toEqual([])
  })
})

describe('arguments', () => {
  const { hostMain, hostChat, hostLeave, hostNoticeService } = hosts
  const customer = { visitorid: 'v1', sessionid: '' }
  const reply = { sessionid: 's1', visitorid: 'v1', accessway: 100, islocal: 0, contenttype: 0 }

  // Each row holds a title, the operation, the list of arguments as passed and the list expected
  // after parsing.
  it.each<[string, Operation, unknown[], unknown[]]>([
    ['a last one may be left out', hostMain.loadHistorySessions, ['v1'], ['v1']],
    [
      'a changed field may stand beside the ids',
      hostChat.saveCustomerInfo,
      [{ ...customer, phone: '1' }],
      [{ ...customer, fields: { phone: '1' } }],
    ],
    [
      'numbers may come as text',
      hostChat.reloadSessions,
      [{ type: 'diy', rules: [{ ruleType: '2', option: '1', value: '7' }] }],
      [{ type: 'diy', rules: [{ ruleType: 2, option: 1, value: '7' }] }],
    ],
    ['a record may be JSON text', hostNoticeService.notifyChannelDel, ['{"id":"7"}'], [{ id: 7 }]],
    [
      'a quick reply brings its content as a record',
      hostLeave.leaveFastreplySend,
      [{ ...reply, content: { url: 'u' } }],
      [{ ...reply, content: '{"url":"u"}' }],
    ],
  ])('%s', (_rule, operation, passed, taken) => {
    expect(operation.takes?.parse(passed)).toEqual(taken)
  })

  it('carry the bytes of a file through JSON', () => {
    // Every byte value occurs, from 0 to 255, and the length is beyond 65,536.
    const bytes = Uint8Array.from({ length: 70_000 }, (_, index) => index % 256)
    const voice = { bytes, name: 'voice.webm', playlength: 3, istmp: 1 }
    const [taken] = hostMain.uploadVoiceFromBytes.takes!.parse(
      JSON.parse(JSON.stringify([voice], bytesAsText)),
    ) as [typeof voice]
    // Gives 0 only when length and content are equal.
    expect(Buffer.compare(taken.bytes, bytes)).toBe(0)
  })

  it.each<[string, Operation, unknown[]]>([
    ['text that is no JSON', hostNoticeService.notifyChannelDel, ['{"id":']],
    ['settings that nobody declared', hostMain.getSystemSettings, [[{ paramname: 'serviceaddress' }]]],
    ['more visitors than can be chosen', hostChat.batchCloseChat, [Array.from({ length: 21 }, String)]],
    ['fields with names that no customer field has', hostChat.saveCustomerInfo, [{ ...customer, 'a b': '' }]],
  ])('are refused: %s', (_what, operation, passed) => {
    // An operation without `takes` would give undefined here and fail the test, so a missing
    // schema can't count as a refusal.
    expect(operation.takes?.safeParse(passed).success).toBe(false)
  })
})
